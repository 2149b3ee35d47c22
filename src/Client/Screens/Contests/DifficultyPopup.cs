using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Asks how hard the songs of a contest shall be.</summary>
public abstract class DifficultyPopup : ContestPopup
{
    readonly DifficultyTiles tiles = new(ContentWidth, [.. ContestRules.Difficulties]);
    readonly VL2ButtonDirection confirmButton = Button(
        "CONTESTS_CHOOSE".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth,
        Theme.Buttons.MainHeight
    );

    /// <summary>Its title has this key; what it says has the same with "_TEXT".</summary>
    protected abstract string TitleKey { get; }

    protected StageDifficulty Selected
    {
        get => tiles.Selected;
        set
        {
            tiles.Selected = value;
            confirmButton.SetEnabled(value is not (StageDifficulty.SD_NONE or StageDifficulty.MAX_STAGE_DIFFICULTY));
        }
    }

    public void OnChangeDifficulty(StageDifficulty difficulty)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        Debug.Log($"OnChangeDifficulty : {difficulty}");
        Selected = difficulty;
    }

    public abstract void OnClickConfirm();

    protected override void Build()
    {
        tiles.DifficultyClicked += OnChangeDifficulty;
        var card = PopupCard(
            "star",
            Title(TitleKey.UiLocalize()),
            Message($"{TitleKey}_TEXT".UiLocalize(), ContentWidth),
            tiles,
            confirmButton.OnClick(OnClickConfirm)
        );
        card.Gap = TextGap;
        CloseButton(card).OnClick(() => OnBack());
        SetContent(card);
    }

    /// <summary>Shows from which level to which these songs reach.</summary>
    protected void ShowLevels(IEnumerable<int> songIds)
    {
        int[] ids = [.. songIds];
        foreach (var tile in tiles.Tiles)
        {
            int[] levels =
            [
                .. ids.Select(songId => Tables.SongManager.GetSongPatternBase(songId, tile.Difficulty)?.Level)
                    .OfType<int>(),
            ];
            tile.ShowLevels(levels.DefaultIfEmpty().Min(), levels.DefaultIfEmpty().Max());
        }
    }
}

/// <summary>What a screen tells such a popup that only hands the choice back.</summary>
public abstract class DifficultyChoiceParam : PopupParam
{
    public StageDifficulty DefaultDifficulty { get; init; } = StageDifficulty.SD_NORMAL;

    /// <summary>The songs that the choice is about.</summary>
    public IReadOnlyList<int> SongIds { get; init; } = [];

    /// <summary>Called when the player goes back without a choice.</summary>
    public Action? OnClickPrevAction { get; init; }
    public Action<StageDifficulty>? OnDifficultySelectAction { get; init; }
}

/// <summary>Such a popup.</summary>
public abstract class DifficultyChoicePopup : DifficultyPopup
{
    DifficultyChoiceParam Param => GetParam<DifficultyChoiceParam>();

    public override void OnInitialize()
    {
        ShowLevels(Param.SongIds);
        Selected = Param.DefaultDifficulty;
    }

    public override void OnClickConfirm()
    {
        if (IsClosing || !ContestRules.Difficulties.Contains(Selected))
            return;
        Close();
        Param.OnDifficultySelectAction?.Invoke(Selected);
    }

    protected override void OnClose()
    {
        if (ClosedByBackButton)
            Param.OnClickPrevAction?.Invoke();
    }
}
