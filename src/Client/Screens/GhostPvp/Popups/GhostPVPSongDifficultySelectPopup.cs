using Velmora.Data;

namespace Velmora;

/// <summary>Asks on which difficulty the player wants to meet others.</summary>
public sealed class GhostPVPSongDifficultySelectPopup : DifficultyPopup
{
    StageDifficulty CurrentDifficulty => Player.GhostPVPManager.GetPreferDifficulty();

    protected override string TitleKey => "GHOSTPVP_DIFFICULTY";

    public override void OnInitialize()
    {
        ShowLevels(Tables.SongManager.GetAllSongBaseList().Select(static song => song.SongId));
        Selected = CurrentDifficulty;
    }

    /// <summary>The server keeps another choice; without its answer the popup stays.</summary>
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
