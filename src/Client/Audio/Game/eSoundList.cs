/*
 * Numbers each sound so that code can name it while stored data refers to it by value. Music and
 * effects share the range from 0 to 300, and spoken lines start at 10000. The ranges have gaps, so
 * an integer cast to this type may match no member.
 */
namespace Velmora;

// csharpier-ignore-start
/// <summary>The keys of all sounds. Layouts and tables store their numbers, which therefore must not change.</summary>
public enum eSoundList
{
    /// <summary>
    /// Lies outside the valid keys because 0 is BGM_Title, which is therefore also the default of
    /// an unset field. VLButtonSoundEffect plays nothing for this value.
    /// </summary>
    None = -1,

    // Music
    BGM_Title = 0, BGM_MainMenu = 1, BGM_SoloPlay = 2, BGM_Management = 3,
    BGM_Shop = 4, BGM_Result_Win = 5, BGM_Loading = 6, BGM_StoryMode = 7,
    /// <summary>
    /// Music continues at 200 because effects occupy numbers from 8 to 65.
    /// </summary>
    BGM_Calibration_Shaped_Noise = 200, BGM_Pvp = 201, BGM_Result_Lose = 202, BGM_Prologue = 203,
    /// <summary>
    /// The number is 220 plus the story number, so Story04 is 224.
    /// </summary>
    BGM_Story01 = 221, BGM_Story02 = 222, BGM_Story04 = 224, BGM_Story06 = 226,
    BGM_Theater01 = 250, BGM_Adventure_Main01 = 300,

    // Effects
    SFX_Com_Btn = 8, SFX_Com_Btn_Back = 9, SFX_Com_Cancel = 10, SFX_Com_Char_Ok = 13,
    SFX_Com_Get = 14, SFX_Com_Ok = 15, SFX_Com_Skip = 16, SFX_Com_Slot_Extend = 17,
    SFX_Com_Popup = 18, SFX_Calibration = 19, SFX_Game_Leader = 21, SFX_Game_Count = 22,
    SFX_Game_Gameover = 23, SFX_Game_Ready = 25, SFX_Game_Skill = 26, SFX_Game_Start = 28,
    SFX_Levelup = 29, SFX_Note_def_1 = 30, SFX_Game_LineChange = 31, SFX_Game_Challenge_2 = 32,
    SFX_Game_Grade = 33, SFX_Game_AllCombo = 34, SFX_Result_Clear = 35, SFX_Result_Score = 36,
    SFX_Casting_Effect = 37, SFX_Casting_Get = 38, SFX_Buy_Cash = 39, SFX_Exp_Up = 40,
    SFX_Training_Effect = 47, SFX_Training_Success = 49, SFX_Mission_Success = 50, SFX_Achievement = 51,
    SFX_Star_Awake = 52, SFX_Star_Exp_Charge = 53, SFX_Staff_Cast = 54, SFX_Staff_Get = 55,
    SFX_Story_Touch = 56, SFX_Story_Unlock = 57, SFX_Whisper = 58, SFX_Adv_Char_Appear = 59,
    SFX_Adv_Char_Disappear = 60, SFX_Adv_Char_Move_1 = 61, SFX_Adv_Char_Move_2 = 62, SFX_Adv_Legend_Clear = 63,
    SFX_Super_StatUp_Success = 64, SFX_Super_StatUP_Fail = 65,

    // Spoken lines without a file
    NARR_ingm_gmover = 10000, NARR_ingm_one = 10001, NARR_ingm_two = 10002, NARR_ingm_three = 10003,
    NARR_ingm_youneed = 10004, NARR_rslt_failed = 10005, NARR_rslt_levelup = 10006, NARR_rslt_maxcombo = 10007,
    NARR_rslt_newrecord = 10008, NARR_rslt_perfect = 10009, NARR_rslt_stageclear = 10010, NARR_rslt_unbelievable = 10011,
    NARR_rslt_victory = 10012, NARR_rslt_wow = 10013, NARR_rslt_youlose = 10014, NARR_rslt_youwin = 10015,
    NARR_selet_alright = 10016, NARR_selet_selmusic = 10017, NARR_selet_selstage = 10018, NARR_selet_srtgame = 10019,
    NARR_title_welcome = 10020,

    /// <summary>
    /// One more than the highest music key, 300. Spoken lines lie above it, so a table of this
    /// length has indexes 0 to 300 and excludes them.
    /// </summary>
    MaxNum = 301,
}
// csharpier-ignore-end
