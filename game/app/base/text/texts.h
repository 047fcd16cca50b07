// Player-visible texts that must exist before or without the downloaded text table.
//
// They may hold printf places, "[BR]" for a line break and colours such as "$c{RED}". Spaces at their ends
// belong to them. The text table has keys of the same names; the two are independent.
#pragma once

// These constants are fixed at compile time, so a static object may read them in its constructor
// whatever the order of initialization. The literals live as long as the program: a caller may
// keep the pointer and must not free it.
inline constexpr const char* gBattle_Check = "Battle";
// Uses real line breaks and needs no StringConvertByBR. Three in a row leave two empty lines
// beneath "Caution".
inline constexpr const char* gBattle_Check2 = "Caution\n\n\nAre you sure you want to battle?";
inline constexpr const char* gBattle_Localizating = "Finding location...\n\nPlease wait.";

inline constexpr const char* gBreedGPSDialog =
    "Location data is needed\nto use this breeding feature.\nPlease switch on location data\nin your mobile "
    "device settings.";
// Begins with a wide space, U+3000, which takes part in the layout of the first line. A search for
// the ordinary blank doesn't find it.
inline constexpr const char* gBreedGPSReDialog =
    "\u3000Unable to retrieve location data.\n\nPlease ensure that you have enabled\nlocation data services "
    "and given\npermissions to Quorvalune.";
inline constexpr const char* gBreedGPSReacquisition = "Retry";
inline constexpr const char* gBreedText_Both = "Either";
// Three values in this order: how many, of what, and what for, which has to read as a verb after
// "to". 3, "Gems" and "breed" give "Spend 3 Gems" and, on the next line, "to breed?".
inline constexpr const char* gBreedText_ConfirmItemUsing = "Spend %d %s\nto %s?";
inline constexpr const char* gBreedText_Failure = "Partner data has been updated.\nPlease try again.";
// The conversion ends with the "d", and the "G" is plain text: 500 gives "500G will be spent."
inline constexpr const char* gBreedText_Fee_Dialog = "%dG will be spent.\n\nAre you sure?";
inline constexpr const char* gBreedText_ManOnly = "Boys";
// The width of 2 lines up figures of one and two digits: 5 gives " 5 hrs" and 12 gives "12 hrs".
// Three digits aren't cut, they only make the text longer.
inline constexpr const char* gBreedText_RemainingHatchTime_Hour = "%2d hrs";
inline constexpr const char* gBreedText_RemainingHatchTime_Minute = "%2d mins";
inline constexpr const char* gBreedText_WomanOnly = "Girls";
inline constexpr const char* gFirstMeet_Multi = "Met %d players\nfor the first time.";
// Here the line breaks are marks, which show as written unless the text passes through
// StringConvertByBR. A new wording must keep each mark whole, because Replace looks for exactly
// these four characters.
inline constexpr const char* gGPSPermissionStringAndroid =
    "Location data could not be retrieved.[BR]Please check your device GPS settings.[BR]Players using "
    "Android 6.0 or later,[BR]please ensure to enable location permissions[BR]through Settings - Apps - "
    "Quorvalune.";
inline constexpr const char* gGPSPermissionStringiOS =
    "Location data could not be retrieved.[BR]Please check your device GPS settings.[BR]Enable location "
    "permissions[BR]through Settings - Apps - Quorvalune.";

inline constexpr const char* gChallengeRewardList_Win = "Win %d";
inline constexpr const char* gEventRanking_NoUser = "No ranked players available.";
inline constexpr const char* gEventRanking_Summary = "Calculating results...";
// FormatText treats "%u" like "%d" and lets the type of the value decide whether it has a sign.
// Plain printf would need an unsigned value here.
inline constexpr const char* gEventRewardList_Entry = "Earn %u pts to enter the rankings.";

// The red begins at the filled-in name and, with no other "$" behind it, runs to the end. A "$"
// within that name would end it early unless the name went through Unmarked first.
inline constexpr const char* gCharaDetail_ReleaseDNA =
    "This Trait will be deleted.\nAre you sure?\n$c{RED}%s x1 will be used!";
inline constexpr const char* gCharaList_NoRefine = "Filter";
inline constexpr const char* gCharaList_Refine = "Filtered";
inline constexpr const char* gCharaStrength_CombineLevelUp = "Aliens Leveled Up!";
// Both places take text, so the cost can come with its commas: "12,500" and "40" give "Spend
// 12,500G to raise" and "level to 40?". A bare number in FormatText would show without commas.
inline constexpr const char* gCharaStrength_MaxStrengthCheck = "Spend %sG to raise\nlevel to %s?";
inline constexpr const char* gDeckEditText_DeckNumber = "Party %d";
inline constexpr const char* gEggDetail_Hatch = "Hatch Complete!";
inline constexpr const char* gEggDetail_HatchAsk = "Hatch this egg?";
inline constexpr const char* gEggDetail_HatchOnly = "Hatch";
inline constexpr const char* gEggDetail_Leave = "Throw away this egg?";
inline constexpr const char* gEggDetail_LeaveResult = "Egg was thrown away.";
inline constexpr const char* gFamilyTree_Chara = "Family Tree (Alien)";
inline constexpr const char* gFamilyTree_User = "Family Tree (Player)";
inline constexpr const char* gGeneration_Changing =
    "Generations currently in change.[BR]Heading to Generation screen.";
inline constexpr const char* gGeneration_Check_Gold = "Gold Earned";
// The child comes first and the parent second; swapped values would send the wrong one home. A
// wording that needs the other order can pick them with "%2$s" and "%1$s" in FormatText.
inline constexpr const char* gGeneration_ChildResult =
    "The newborn %s\nhas joined the Saucers!\n※The parent %s\nwas sent back to their planet.";
inline constexpr const char* gGeneration_ParentResult =
    "The child left some Gold[BR]as they disembarked the Starship.";
inline constexpr const char* gSpaceshipText_Hint = "Starship Class?";

inline constexpr const char* gCleanCache_Complete = "Cached data\nhas been cleared.";
inline constexpr const char* gCleanCache_Confirm_Text =
    "Cached data will be\ndeleted and reobtained.\nGame data will not\nbe lost.";
inline constexpr const char* gDeviceChangeCode_Complete_Text = "Data transfer complete.";
inline constexpr const char* gDeviceChangeCode_Confirm_Text = "%s\nGame will begin.";
// Ends in a line break, as does the question below, so whatever is appended to either begins on a
// new line.
inline constexpr const char* gGameReset_Failure = "Keys did not match.\n";
inline constexpr const char* gGameReset_Text =
    "Resetting game data will lose all progress\nincluding any in-app purchases made.\n\nAre you sure you "
    "want to reset?\n";
inline constexpr const char* gGameResetResult = "Game data has been reset.\nReturning to title.";

inline constexpr const char* gCommonText_ApplicationClose = "Are you sure you want to quit?";
inline constexpr const char* gCommonText_Asc = "Asc";
inline constexpr const char* gCommonText_Buy = "Buy";
inline constexpr const char* gCommonText_Cancel = "Cancel";
inline constexpr const char* gCommonText_Des = "Desc";
// By element number.
inline constexpr const char* gCommonText_Element[] = {"None", "Animal", "Insect", "Machine", "Unknown"};
inline constexpr const char* gCommonText_EmptyDNA = "---";
inline constexpr const char* gCommonText_FriendType_Guest = "Guest";
// This and the next one read the same. Code that has to tell the two kinds of friend apart can't
// go by the text.
inline constexpr const char* gCommonText_FriendType_Normal = "Friend";
inline constexpr const char* gCommonText_FriendType_Real = "Friend";
inline constexpr const char* gCommonText_GetItem_Bond = "Bond Bonus received!";
inline constexpr const char* gCommonText_GetItem_Bond_Result = "※Item sent to Gift Box.";
// Takes text rather than a number, so that a grouped figure fits: "1,000" gives "Up to 1,000".
inline constexpr const char* gCommonText_Limit = "Up to %s";
inline constexpr const char* gCommonText_Lv = "Lv.%d";
inline constexpr const char* gCommonText_Multi = "Multi";
inline constexpr const char* gCommonText_No = "No";
inline constexpr const char* gCommonText_Nothing = "None";
inline constexpr const char* gCommonText_OK = "OK";
// Shows its value unchanged but has to be filled all the same; set directly, it would put the two
// characters "%s" on the screen.
inline constexpr const char* gCommonText_Possession = "%s";
inline constexpr const char* gCommonText_Return = "Back";
inline constexpr const char* gCommonText_Scale = "x";
inline constexpr const char* gCommonText_Sex_Both = "Either";
inline constexpr const char* gCommonText_Sex_Man = "Male";
inline constexpr const char* gCommonText_Sex_Unknown = "Secret";
inline constexpr const char* gCommonText_Sex_Woman = "Female";
inline constexpr const char* gCommonText_Solo = "Solo";
// One character but three bytes: StringLenByUtf8 gives 1 where strlen gives 3. Shorten texts that
// hold it with StringClamp, which cuts between characters.
inline constexpr const char* gCommonText_Star = "☆";
inline constexpr const char* gCommonText_Stop = "Cancel";
// The blanks on both sides belong to it: "10:00" and "12:00" join as "10:00 - 12:00".
inline constexpr const char* gCommonText_Tilde = " - ";
// StringConvertByBR doesn't know this mark and lets it through, so it takes a Replace of its own.
inline constexpr const char* gCommonText_Tilde_Replace = "[~]";
// This and the next two are units to append to a number, hence the blank in front: "5" becomes "5
// hrs". They have no place, so a value given to them through FormatText would vanish.
inline constexpr const char* gCommonText_TimeStr_Hour = " hrs";
inline constexpr const char* gCommonText_TimeStr_Minute = " mins";
inline constexpr const char* gCommonText_TimeStr_Second = " secs";
// Unlike the units above, these four are whole phrases with a place of their own: 3 gives "3 days
// left".
inline constexpr const char* gCommonText_Time_Day = "%d days left";
inline constexpr const char* gCommonText_Time_Hour = "%d hrs left";
inline constexpr const char* gCommonText_Time_Minutes = "%d mins left";
inline constexpr const char* gCommonText_Time_Second = "%d secs left";
inline constexpr const char* gCommonText_Unit_Character = "";
inline constexpr const char* gCommonText_Unit_Other = "";
inline constexpr const char* gCommonText_Unit_Spaceship = "";
inline constexpr const char* gCommonText_Yen = "円";
inline constexpr const char* gCommonText_Yes = "Yes";
inline constexpr const char* gCommonTitle_Shop = "Shop";

inline constexpr const char* gEtcMenu_Browser = "Launching web browser.";
// Has no place, so the number can only be appended; the two blanks at the end keep it apart from
// the equals sign.
inline constexpr const char* gEtcMenu_Friend_Accept_Error =
    "Unexpected error.\nFriend Connection Response No. =  ";
inline constexpr const char* gEtcMenu_Friend_Delete_Dlg_Confirm =
    "This player will no longer be your friend.";
inline constexpr const char* gEtcMenu_Friend_Delete_Dlg_Success = "Player unfriended.";
inline constexpr const char* gEtcMenu_Friend_Login_Day = "%u days ago";
inline constexpr const char* gEtcMenu_Friend_Login_Hour = "%u hrs ago";
// The plus stands behind the letter and is plain text: 30 gives "30+ days ago". Between "%" and
// the letter it would be a flag that asks for a sign in front of the number.
inline constexpr const char* gEtcMenu_Friend_Login_LimitDay = "%u+ days ago";
inline constexpr const char* gEtcMenu_Friend_Login_Min = "%u mins ago";
inline constexpr const char* gEtcMenu_Friend_Login_Sec = "%u secs ago";
inline constexpr const char* gEtcMenu_Friend_NotFound_Recommend = "No players\nfound.";
inline constexpr const char* gEtcMenu_Friend_NotTyping_ID = "No Player ID\nwas entered.";
inline constexpr const char* gEtcMenu_Friend_OverFriend =
    "Request was not sent. You have reached the friend limit.";
inline constexpr const char* gEtcMenu_Friend_OverPartner =
    "Request was not sent. They have reached the friend limit.";
inline constexpr const char* gEtcMenu_Friend_Refuse_Success = "Friend request was rejected.";
inline constexpr const char* gEtcMenu_Friend_Request_Multiple = "Friend requests sent\nto %d players.";
inline constexpr const char* gEtcMenu_Friend_Request_Single = "Request sent";
inline constexpr const char* gEtcMenu_Friend_Request_Success = "Friend request sent!";
inline constexpr const char* gEtcMenu_Friend_ShopButton = "Add more\nfriend slots.";
inline constexpr const char* gEtcMenu_Friend_SortType_Bond = "Bond";
inline constexpr const char* gEtcMenu_Friend_SortType_Rank = "Rank";
inline constexpr const char* gEtcMenu_Friend_SortType_Time = "Play";
inline constexpr const char* gEtcMenu_Friend_TypingMyID = "This is your Player ID.";
inline constexpr const char* gEtcMenu_Item_Sell = "Sale Complete";
inline constexpr const char* gEtcMenu_NotRelease = "Cancel";
inline constexpr const char* gEtcMenu_Release = "Delete";

inline constexpr const char* gGacha_Check = "Caution";
inline constexpr const char* gGacha_Error_NonRecord = "%s Gacha data\nwas not found.\nReturning to title.";
inline constexpr const char* gItemSortType_GetTime = "Date";
inline constexpr const char* gItemSortType_Id = "ID";
inline constexpr const char* gItemSortType_Num = "No.";
// The wide space isn't a blank to split: cut at " ", the text for day 3 gives "Daily", then
// "Login" and "Day" still joined, then "3!".
inline constexpr const char* gLoginBonus_Daily = "Daily Login\u3000Day %d!";
inline constexpr const char* gLoginBonus_Days = "Day %d";
// The leading blank survives the filling: "Gem" gives " Gem received!", ready to follow other
// words.
inline constexpr const char* gLoginBonus_Info = " %s received!";
inline constexpr const char* gLoginBonus_Total = "Continuous Login\u3000Day %d!";
// Ends in a blank and has no place, so the time is appended rather than filled in.
inline constexpr const char* gPresentBox_limit = "Expires: ";

inline constexpr const char* gMapListData_Ev_Category = "Events";
// The name has a line to itself, so a long one doesn't move the words around it.
inline constexpr const char* gMapListData_NewOpen = "The new planet\n%s\nhas been unlocked.";
inline constexpr const char* gMapListData_Nm_Category = "Normal";
inline constexpr const char* gQuestDialog_APShortage =
    "You cannot start this quest\nas the AP needed is beyond\nyour current maximum AP level.";
inline constexpr const char* gQuestInfo_Alien = "Aliens";
inline constexpr const char* gQuestInfo_Boss = "Boss";
inline constexpr const char* gQuestInfo_Zako = "Cosmic Bacteria";
inline constexpr const char* gQuestRanking_NoData = "------------";
inline constexpr const char* gQuestRanking_NoRank = "None";
// The filled star, U+2605, is another character than the outlined one in gCommonText_Star, U+2606;
// a search for one doesn't find the other.
inline constexpr const char* gRankList_Text_Star_ON = "★";

inline constexpr const char* gNetworkText_Error_AppVersion = "App update required.";
inline constexpr const char* gNetworkText_Error_Button_GiveUp = "Give Up";
inline constexpr const char* gNetworkText_Error_Button_Retry = "Retry";
inline constexpr const char* gNetworkText_Error_Button_ToTitle = "Game Title";
// The angle brackets are shown. Two texts, the code first: "E12" and "timeout" give "Error code:
// <E12>" and, below it, "<timeout>".
inline constexpr const char* gNetworkText_Error_Download = "Download failed.\nError code: <%s>\n<%s>";
// Takes a number and then two texts, where the one above takes texts alone. FormatText would show
// a text even at "%d", but plain printf needs the kinds in just this order.
inline constexpr const char* gNetworkText_Error_DownloadNoMemory =
    "Download failed.\nSome data may be missing.\nError: %d\n%s\n%s";
inline constexpr const char* gNetworkText_Error_Http_Text =
    "Connection error.\nPlease check your network connection\nand try again.\nError code: %d";
inline constexpr const char* gNetworkText_Error_ResourceVersion =
    "Data download required.\nReturning to title.";

// The "#" is plain text to FormatText and to Analyze. The break at the end puts whatever is
// appended on a new line.
inline constexpr const char* gSNS_Text = "Breed yourself the strongest aliens in the galaxy!\n#quorvalune\n";
// With 3 filled in, Analyze gives one red run from 0 of 18 characters, the line break included.
// Text appended behind it turns red too, up to the next "$".
inline constexpr const char* gSNS_TextMain = "$c{RED}%d more available.\n";
// Goes on where gSNS_Twitter_Posting_Message stops: "Send a Tweet to receive" and "a gift of 5
// Meteors!" make one sentence, but only in that order.
inline constexpr const char* gSNS_Twitter_GetGem_Message = "a gift of %d Meteors!\n";
inline constexpr const char* gSNS_Twitter_Posting_Message = "Send a Tweet to receive\n";
inline constexpr const char* gTapjoyVideo = "Watch a video and get\n$c{YELLOW} Meteors!";
inline constexpr const char* gTapjoyVideoNone = "No videos available.";

// These titles hold no place, mark or tag and can be shown as they are. Keep them so when
// rewording: set directly, a "%s" or "[BR]" would appear on the screen as written.
inline constexpr const char* gWebviewTitle_Help = "Help";
inline constexpr const char* gWebviewTitle_QR = "Invite Friends";
inline constexpr const char* gWebviewTitle_agreement = "Terms of Service";
inline constexpr const char* gWebviewTitle_contact = "Contact Us";
inline constexpr const char* gWebviewTitle_eventnotice = "Event Info";
inline constexpr const char* gWebviewTitle_gachacontent = "Gacha Details";
inline constexpr const char* gWebviewTitle_gdpr = "Privacy Policy";
inline constexpr const char* gWebviewTitle_notice = "Notices";
