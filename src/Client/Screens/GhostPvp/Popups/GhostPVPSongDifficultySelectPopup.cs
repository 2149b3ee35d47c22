using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player select the difficulty of duels.</summary>
public sealed class GhostPVPSongDifficultySelectPopup : DifficultyPopup
{
    StageDifficulty CurrentDifficulty => Player.GhostPVPManager.GetPreferDifficulty();

    protected override string TitleKey => "GHOSTPVP_DIFFICULTY";

    public override void OnInitialize()
    {
        ShowLevels(Tables.SongManager.GetAllSongBaseList().Select(static song => song.SongId));
        Selected = CurrentDifficulty;
    }

    /// <summary>
    /// Sends the selection to the server if it has changed. The popup stays open if the request fails.
    /// </summary>
    public override void OnClickConfirm()
    {
        var choice = Selected;
        if (choice == CurrentDifficulty)
        {
            Close();
            return;
        }
        new WebRequest2()
            .setPreferDifficulty(choice)
            .LoadingRequest(_ =>
            {
                if (!IsAlive || IsClosing)
                    return;
                GetParam<GhostPVPSongDifficultySelectPopupParam>().ChangeAction?.Invoke(choice);
                Close();
            });
    }
}
