using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>A picture under covers. Each piece that is opened turns its cover over, which flies off.</summary>
public sealed class UIPuzzle : Widget
{
    public const int Columns = 5;
    public const int Count = 25;

    /// <summary>Letters of the state: an open piece, and a closed one.</summary>
    const char Open = '1';
    const char Closed = '0';

    const float StarShare = 0.5f;
    const float Edge = 2;
    static readonly Gradient cover = new(150, (0, Theme.Rgb(0x9a86ff)), (1, Theme.Rgb(0x5b35c8)));

    readonly Cover[] pieces;
    char[] state = [.. Enumerable.Repeat(Closed, Count)];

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
        float pieceWidth = width / Columns;
        float pieceHeight = height / (Count / Columns);
        pieces =
        [
            .. Enumerable
                .Range(0, Count)
                .Select(i =>
                    new Cover(pieceWidth - Edge, pieceHeight - Edge).At(
                        (i % Columns + 0.5f) * pieceWidth - width / 2,
                        height / 2 - (i / Columns + 0.5f) * pieceHeight
                    )
                ),
        ];
        this.With(new Shape(width, height, Theme.LightNight, Theme.Cards.BoxRadius), BG).With([.. pieces]);
        foreach (var (i, piece) in pieces.Index())
            piece
                .Object.Add<Trigger>()
                .Clicked.Add(() =>
                {
                    if (state[i] != Open)
                        clicked(i);
                });
    }

    /// <summary>What lies under the covers.</summary>
    public EventPicture BG { get; }

    /// <summary>Takes the state that the server told. Pieces that it leaves out are closed.</summary>
    public void UpdatePos(string told, bool directUpdateUI)
    {
        state = [.. told.Replace(",", "").PadRight(Count, Closed).Take(Count)];
        if (directUpdateUI)
            Show();
    }

    public void UpdatePos(int index, bool open, bool directUpdateUI)
    {
        state[index] = open ? Open : Closed;
        if (directUpdateUI)
            Show();
    }

    /// <summary>Closes all pieces. Their covers come back when it is shown next.</summary>
    public void Clear() => Array.Fill(state, Closed);

    public void OpenPuzzle(int index)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        pieces[index].FlyOff();
    }

    /// <summary>Where a piece stands in a number with a byte for each line.</summary>
    public static int CurrentIdx(int index) => 8 * (index / Columns) + 7 - index % Columns;

    /// <summary>Those numbers of all pieces, one after another.</summary>
    public static string GetAllString() => string.Concat(Enumerable.Range(0, Count).Select(CurrentIdx));

    void Show()
    {
        foreach (var (i, piece) in pieces.Index())
            piece.Object.Active = state[i] != Open;
    }

    sealed class Cover : Widget
    {
        const double Seconds = 0.7;

        readonly ClipPlayer clips;

        public Cover(float width, float height)
        {
            SetSize(width, height);
            var tile = new Shape(width, height, cover, 14)
                .Ringed(new(3, Theme.White(0x50)))
                .With(new Icon("star", height * StarShare, Theme.White(0x80)));
            this.With(tile);
            clips = Object.Add<ClipPlayer>();
            clips.Add(
                new Clip("Fly", Seconds)
                    .Turn(tile.Object, Vector3.Zero, new Vector3(0, 180, 20), Ease.InOutCubic)
                    .Slide(tile, default, new(60, 320), Ease.InCubic, (0.2, Seconds))
                    .Fade(tile, 1, 0, during: (0.4, Seconds))
            );
        }

        /// <summary>It is gone afterwards, also when nobody could see it, and whole again for another puzzle.</summary>
        public void FlyOff()
        {
            Depth = 1;
            clips.Play().Ended += _ =>
            {
                Object.Active = false;
                Depth = 0;
                clips.SnapToStart();
            };
        }
    }
}
