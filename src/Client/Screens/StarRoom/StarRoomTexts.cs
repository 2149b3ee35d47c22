using Orrik.Foundation;

namespace Velmora;

/// <summary>What the star room calls the things that the player does there.</summary>
static class StarRoomTexts
{
    public static string GetTitle(this StarRoomMode mode) =>
        mode switch
        {
            StarRoomMode.List => "STARROOM_LIST_TITLE".UiLocalize(),
            StarRoomMode.StatUp => "STARROOM_STAT_TITLE".UiLocalize(),
            StarRoomMode.Training => "STARROOM_TRAINING_TITLE".UiLocalize(),
            StarRoomMode.ClassUp => "STARROOM_CLASSUP_TITLE".UiLocalize(),
            StarRoomMode.Schedule => "STARROOM_STAFF_TITLE".UiLocalize(),
            StarRoomMode.Awaken => "STARROOM_AWAKEN_TITLE".UiLocalize(),
            StarRoomMode.SuperStatUp => "STARROOM_SUPER_STAT_TITLE".UiLocalize(),
            StarRoomMode.Costume => "STARROOM_COSTUME_TITLE".UiLocalize(),
            StarRoomMode.Combination => "RECOMBINE_HELP_TITLE".UiLocalize(),
            _ => "",
        };

    /// <summary>Which star is asked for.</summary>
    public static string GetSelectionPrompt(this StarRoomMode mode) =>
        mode switch
        {
            StarRoomMode.List => "STARROOM_LIST_DESC".UiLocalize(),
            StarRoomMode.StatUp => "STARROOM_SELECT_STAT_DESC".UiLocalize(),
            StarRoomMode.Training => "STARROOM_SELECT_TRAINING_DESC".UiLocalize(),
            StarRoomMode.ClassUp => "STARROOM_SELECT_CLASSUP_DESC".UiLocalize(),
            StarRoomMode.Schedule => "STARROOM_SELECT_STAFF_DESC".UiLocalize(),
            StarRoomMode.Awaken => "STARROOM_SELECT_AWAKEN_DESC".UiLocalize(),
            StarRoomMode.SuperStatUp => "STARROOM_SELECT_SUPER_STAT_DESC".UiLocalize(),
            StarRoomMode.Costume => "STARROOM_SELECT_COSTUME_DESC".UiLocalize(),
            _ => "",
        };

    /// <summary>What is to be done once she is chosen.</summary>
    public static string GetInstructions(this StarRoomMode mode) =>
        mode switch
        {
            StarRoomMode.StatUp => "STARROOM_STAT_DESC".UiLocalize(),
            StarRoomMode.Training => "STARROOM_TRAINING_DESC".UiLocalize(),
            StarRoomMode.ClassUp => "STARROOM_CLASSUP_DESC".UiLocalize(),
            StarRoomMode.SuperStatUp => "STARROOM_SUPER_STAT_DESC".UiLocalize(),
            StarRoomMode.Awaken => "STARROOM_AWAKEN_DESC".UiLocalize(),
            _ => "",
        };
}
