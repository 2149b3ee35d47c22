using Orrik.Foundation;

namespace Velmora;

/// <summary>Texts of the activities in the star room.</summary>
static class StarRoomTexts
{
    /// <summary>Returns the title of the page.</summary>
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

    /// <summary>
    /// Returns the text that asks the player to select a star, or an empty text for pages without a list.
    /// </summary>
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

    /// <summary>
    /// Returns the instructions for improving the selected star, or an empty text for activities without any.
    /// </summary>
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
