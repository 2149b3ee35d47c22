using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>An image that is hidden by covers. When a piece is opened, its cover turns over and flies off.</summary>
public sealed class UIPuzzle : Widget
{
    public const int ColumnCount = 5;
    public const int PieceCount = 25;

    /// <summary>Characters that stand for open and closed pieces in the state that the server sends.</summary>
    const char Open = '1';
    const char Closed = '0';

    const float StarFraction = 0.5f;
    const float PieceGap = 2;
    static readonly Gradient coverFill = new(150, (0, Theme.Rgb(0x9a86ff)), (1, Theme.Rgb(0x5b35c8)));

    readonly Cover[] covers;
    char[] state = [.. Enumerable.Repeat(Closed, PieceCount)];

    /// <param name="clicked">Called with the index of a closed piece when it is clicked.</param>
    public UIPuzzle(float width, float height, Action<int> clicked)
    {
        SetSize(width, height);
        BG = new()
        {
            Width = width,
            Height = height,
            Radius = Theme.Cards.BoxRadius,
        };
        float pieceWidth = width / ColumnCount;
        float pieceHeight = height / (PieceCount / ColumnCount);
        covers =
        [
            .. Enumerable
                .Range(0, PieceCount)
                .Select(i =>
                    new Cover(pieceWidth - PieceGap, pieceHeight - PieceGap).At(
                        (i % ColumnCount + 0.5f) * pieceWidth - width / 2,
                        height / 2 - (i / ColumnCount + 0.5f) * pieceHeight
                    )
                ),
        ];
        this.With(new Shape(width, height, Theme.LightNight, Theme.Cards.BoxRadius), BG).With([.. covers]);
        foreach (var (index, cover) in covers.Index())
        {
            var trigger = cover.Object.Add<Trigger>();
            trigger.Clicked.Add(() =>
            {
                if (state[index] != Open)
                    clicked(index);
            });
        }
    }

    /// <summary>The image below the covers.</summary>
    public EventImage BG { get; }

    /// <summary>Sets which pieces are open. Pieces that are missing in the state are closed.</summary>
    public void UpdatePos(string newState, bool directUpdateUI)
    {
        state = [.. newState.Replace(",", "").PadRight(PieceCount, Closed).Take(PieceCount)];
        if (directUpdateUI)
            UpdateCovers();
    }

    public void UpdatePos(int index, bool open, bool directUpdateUI)
    {
        state[index] = open ? Open : Closed;
        if (directUpdateUI)
            UpdateCovers();
    }

    /// <summary>Closes all pieces. The covers reappear with the next update.</summary>
    public void Clear() => Array.Fill(state, Closed);

    public void OpenPuzzle(int index)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        covers[index].FlyOff();
    }

    /// <summary>Returns the bit of a piece in a number that stores each row of the puzzle in one byte.</summary>
    public static int CurrentIdx(int index) => 8 * (index / ColumnCount) + 7 - index % ColumnCount;

    /// <summary>Returns the results of <see cref="CurrentIdx"/> for all pieces, without separators.</summary>
    public static string GetAllString() => string.Concat(Enumerable.Range(0, PieceCount).Select(CurrentIdx));

    void UpdateCovers()
    {
        foreach (var (index, cover) in covers.Index())
            cover.Object.Active = state[index] != Open;
    }

    sealed class Cover : Widget
    {
        const double FlySeconds = 0.7;

        readonly AnimationPlayer flyAnimation;

        public Cover(float width, float height)
        {
            SetSize(width, height);
            var tile = new Shape(width, height, coverFill, 14)
                .WithBorder(new(3, Theme.White(0x50)))
                .With(new Icon("star", height * StarFraction, Theme.White(0x80)));
            this.With(tile);
            flyAnimation = Object.Add<AnimationPlayer>();
            flyAnimation.Add(
                new Clip("Fly", FlySeconds)
                    .Rotate(tile.Object, Vector3.Zero, new Vector3(0, 180, 20), Ease.InOutCubic)
                    .Slide(tile, default, new(60, 320), Ease.InCubic, (0.2, FlySeconds))
                    .Fade(tile, 1, 0, during: (0.4, FlySeconds))
            );
        }

        /// <summary>
        /// Plays the animation and hides the cover. The cover is also reset, so that it can be used for another puzzle.
        /// </summary>
        public void FlyOff()
        {
            Depth = 1;
            flyAnimation.Play().Ended += _ =>
            {
                Object.Active = false;
                Depth = 0;
                flyAnimation.SnapToStart();
            };
        }
    }
}
