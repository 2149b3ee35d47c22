using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player select a difficulty for the songs of a contest.</summary>
public abstract class DifficultyPopup : ContestPopup
{
    readonly DifficultyTiles tiles = new(ContentWidth, [.. ContestRules.Difficulties]);
    readonly VL2ButtonDirection confirmButton = Button(
        "CONTESTS_CHOOSE".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth,
        Theme.Buttons.MainHeight
    );

    /// <summary>Key of the title. The key of the message is the same with "_TEXT" at the end.</summary>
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

    /// <summary>Shows the lowest and the highest level of these songs for each difficulty.</summary>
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

/// <summary>Parameters of popups that pass the selected difficulty to their caller.</summary>
public abstract class DifficultyChoiceParam : PopupParam
{
    public StageDifficulty DefaultDifficulty { get; init; } = StageDifficulty.SD_NORMAL;

    /// <summary>IDs of the songs whose levels are displayed.</summary>
    public IReadOnlyList<int> SongIds { get; init; } = [];

    /// <summary>Called when the player closes the popup with the back button.</summary>
    public Action? OnClickPrevAction { get; init; }
    public Action<StageDifficulty>? OnDifficultySelectAction { get; init; }
}

/// <summary>Lets the player select a difficulty and passes it to the caller.</summary>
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
