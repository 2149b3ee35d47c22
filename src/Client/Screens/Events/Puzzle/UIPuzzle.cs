using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>A picture under covers. Each piece that is opened turns its cover over, which flies off.</summary>
public sealed class UIPuzzle : Widget
{
    public const int ColumnCount = 5;
    public const int PieceCount = 25;

    /// <summary>Letters of the state: an open piece, and a closed one.</summary>
    const char Open = '1';
    const char Closed = '0';

    const float StarFraction = 0.5f;
    const float PieceGap = 2;
    static readonly Gradient coverFill = new(150, (0, Theme.Rgb(0x9a86ff)), (1, Theme.Rgb(0x5b35c8)));

    readonly Cover[] covers;
    char[] state = [.. Enumerable.Repeat(Closed, PieceCount)];

    /// <param name="clicked">Told of a touch on a closed piece, which is counted from 0.</param>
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
            cover
                .Object.Add<Trigger>()
                .Clicked.Add(() =>
                {
                    if (state[index] != Open)
                        clicked(index);
                });
    }

    /// <summary>What lies under the covers.</summary>
    public EventImage BG { get; }

    /// <summary>Takes the state that the server told. Pieces that it leaves out are closed.</summary>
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

    /// <summary>Closes all pieces. Their covers come back when it is shown next.</summary>
    public void Clear() => Array.Fill(state, Closed);

    public void OpenPuzzle(int index)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        covers[index].FlyOff();
    }

    /// <summary>Where a piece stands in a number with a byte for each line.</summary>
    public static int CurrentIdx(int index) => 8 * (index / ColumnCount) + 7 - index % ColumnCount;

    /// <summary>Those numbers of all pieces, one after another.</summary>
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

        /// <summary>It is gone afterwards, also when nobody could see it, and whole again for another puzzle.</summary>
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
