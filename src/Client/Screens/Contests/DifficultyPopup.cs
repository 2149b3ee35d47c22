using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Asks how hard the songs of a contest shall be.</summary>
public abstract class DifficultyPopup : ContestPopup
{
    readonly DifficultyTiles tiles = new(InnerWidth, [.. Contests.Difficulties]);
    readonly VL2ButtonDirection confirmButton = Button(
        "CONTESTS_CHOOSE".UiLocalize(),
        Look.Go,
        Theme.Popups.ButtonWidth,
        Theme.Buttons.MainHeight
    );

    /// <summary>Its title has this key; what it says has the same with "_TEXT".</summary>
    protected abstract string Words { get; }

    protected StageDifficulty Chosen
    {
        get => tiles.Chosen;
        set
        {
            tiles.Chosen = value;
            confirmButton.SetEnabled(value is not (StageDifficulty.SD_NONE or StageDifficulty.MAX_STAGE_DIFFICULTY));
        }
    }

    public void OnChangeDifficulty(StageDifficulty difficulty)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        Debug.Log($"OnChangeDifficulty : {difficulty}");
        Chosen = difficulty;
    }

    public abstract void OnClickConfirm();

    protected override void Build()
    {
        tiles.Tapped += OnChangeDifficulty;
        var card = PopupCard(
            "star",
            Title(Words.UiLocalize()),
            Message($"{Words}_TEXT".UiLocalize(), InnerWidth),
            tiles,
            confirmButton.Then(OnClickConfirm)
        );
        card.Gap = TextDown;
        CloseButton(card).Then(() => OnBack());
        Dress(card);
    }

    /// <summary>Shows from which level to which these songs reach.</summary>
    protected void ShowLevels(IEnumerable<int> songs)
    {
        int[] ids = [.. songs];
        foreach (var tile in tiles.Tiles)
        {
            int[] levels =
            [
                .. ids.Select(song => Tables.SongManager.GetSongPatternBase(song, tile.Difficulty)?.Level)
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
    public IReadOnlyList<int> Songs { get; init; } = [];

    /// <summary>Called when the player goes back without a choice.</summary>
    public Action? OnClickPrevAction { get; init; }
    public Action<StageDifficulty>? OnDifficultySelectAction { get; init; }
}

/// <summary>Such a popup.</summary>
public abstract class DifficultyChoicePopup : DifficultyPopup
{
    DifficultyChoiceParam Param => Told<DifficultyChoiceParam>();

    public override void OnInitialize()
    {
        ShowLevels(Param.Songs);
        Chosen = Param.DefaultDifficulty;
    }

    public override void OnClickConfirm()
    {
        if (IsClosing || !Contests.Difficulties.Contains(Chosen))
            return;
        Close();
        Param.OnDifficultySelectAction?.Invoke(Chosen);
    }

    protected override void OnClose()
    {
        if (ClosedByBackButton)
            Param.OnClickPrevAction?.Invoke();
    }
}
