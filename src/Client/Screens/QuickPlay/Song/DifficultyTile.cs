using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A button for a difficulty of a song, with the level of the chart and the player's best grade.</summary>
public sealed class DifficultyTile : Shape
{
    public const float TileHeight = 186;
    const float LevelSize = 58;
    const float RangeSize = 46;
    const float GradeSize = 48;
    const float LockSize = 36;
    const float LevelOffset = 10;
    const float GradeOffset = 56;

    readonly Label name = Text("", Theme.FontSizes.Chip);
    readonly Label level = Text("", LevelSize);
    readonly ClassLetter classLetter = new(GradeSize);
    readonly Label noClassLabel = Text("–", Theme.FontSizes.Body, Theme.Controls.CheckboxBorderColor);
    readonly Icon lockIcon = new("lock", LockSize, Theme.Controls.InputHintColor);

    public DifficultyTile(float width, StageDifficulty difficulty)
        : base(width, TileHeight, Theme.BoxColor, Theme.Cards.Radius)
    {
        Difficulty = difficulty;
        name.Text = new StageDifficultyConverter().DoConvertTo(difficulty);
        this.With(
            name.At(0, TileHeight / 2 - 36),
            level.At(0, LevelOffset),
            classLetter.At(0, -GradeOffset),
            noClassLabel.At(0, -GradeOffset),
            lockIcon.At(0, -GradeOffset)
        );
        Object.Add<Trigger>();
        Object.Add<PressedEffect>();
        UpdateAppearance();
    }

    public StageDifficulty Difficulty { get; }
    public HandlerList Clicked => Object.GetOrAdd<Trigger>().Clicked;

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            UpdateAppearance();
        }
    }

    /// <summary>
    /// Whether the difficulty is locked. The button can still be clicked, so that a message can explain how to unlock
    /// it.
    /// </summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            UpdateAppearance();
        }
    }

    /// <summary>Shows a chart and the player's record. The level of a hidden chart is kept secret.</summary>
    public void Show(ICommonStageBase stage, IGameRecord? record)
    {
        level.Text = Difficulty == StageDifficulty.SD_SC ? "?" : $"{stage.Level}";
        classLetter.Show(record?.Class ?? ClassType.MaxClassType);
        UpdateAppearance();
    }

    /// <summary>
    /// Shows the range of levels if the difficulty is selected for several songs. A highest level of 0 means that there
    /// are none.
    /// </summary>
    public void ShowLevels(int lowest, int highest)
    {
        bool isRange = lowest != highest;
        if (highest == 0)
            level.Text = "-";
        else
            level.Text = isRange ? $"{lowest}–{highest}" : $"{highest}";
        level.Size = isRange ? RangeSize : LevelSize;
        level.Object.Y = -LevelOffset;
        noClassLabel.Text = "";
    }

    void UpdateAppearance()
    {
        var color = Difficulty.GetColor();
        if (IsSelected)
        {
            Fill = color;
            Shadows = [new(0, 0, SKColors.White) { Spread = 5 }, new(0, 0, color) { Spread = 10 }];
            name.Color = level.Color = Contrast.GetTextColor(color);
        }
        else
        {
            Fill = Theme.BoxColor;
            Shadows = [];
            name.Color = Difficulty.GetTextColor();
            level.Color = IsLocked ? Theme.SecondaryTextColor : Theme.TextColor;
        }
        lockIcon.Object.Active = IsLocked;
        classLetter.Object.Active = !IsLocked && classLetter.Text != "";
        noClassLabel.Object.Active = !IsLocked && classLetter.Text == "";
    }
}

/// <summary>Buttons for the difficulties of a song, of which one is selected.</summary>
public sealed class DifficultyTiles : Row
{
    const float TileGap = 18;

    readonly DifficultyTile[] tiles;

    public DifficultyTiles(float width, params StageDifficulty[] difficulties)
    {
        Gap = TileGap;
        float tileWidth = (width - (difficulties.Length - 1) * TileGap) / difficulties.Length;
        tiles = [.. difficulties.Select(difficulty => new DifficultyTile(tileWidth, difficulty))];
        this.With(tiles);
        foreach (var tile in tiles)
            tile.Clicked.Add(() => OnClick(tile));
    }

    /// <summary>
    /// Raised when an unlocked difficulty is clicked, even if it is already selected. The handler has to set
    /// <see cref="Selected"/>.
    /// </summary>
    public event Action<StageDifficulty>? DifficultyClicked;

    /// <summary>Raised when a locked difficulty is clicked.</summary>
    public event Action<StageDifficulty>? LockedDifficultyClicked;

    public IReadOnlyList<DifficultyTile> Tiles => tiles;

    public StageDifficulty Selected
    {
        get;
        set
        {
            field = value;
            foreach (var tile in tiles)
                tile.IsSelected = tile.Difficulty == value;
        }
    }

    void OnClick(DifficultyTile tile)
    {
        if (tile.IsLocked)
            LockedDifficultyClicked?.Invoke(tile.Difficulty);
        else
            DifficultyClicked?.Invoke(tile.Difficulty);
    }
}
