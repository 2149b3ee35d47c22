using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Explains something during a song: a sentence over the field, or how a kind of note is played, on a card beside it.
/// </summary>
public sealed class InGameTutorialMessage : Component
{
    const string FadeIn = "ani_fade_in_out_1";
    const string FadeOut = "ani_fade_in_out_2";
    const float CardWidth = 420;
    const float TextWidth = 364;
    const float Picture = 176;
    const int Sentence = 1;
    const int FirstNote = 2;

    /// <summary>Their texts have the same names as their pictures.</summary>
    static readonly (string Key, string Atlas)[] notes =
    [
        ("TAP", "Tap"),
        ("LONG", "Long"),
        ("SLIDE", "Slide"),
        ("LINECHANGE", "SuperFlick"),
        ("FLICK", "Flick"),
        ("VIBRATO", "Vibrato"),
    ];

    readonly ClipPlayer clips = new();
    readonly Label messageLabel = Text("", 34);
    readonly Label noteAniTitleLabel = Text("", 38);
    readonly Label noteAniDescLabel = Message("", TextWidth);
    readonly Widget whole = new();
    readonly Image[] animationFrames = [.. notes.Select(static _ => new Image())];
    readonly Grid pictures = Grid(2, 12);
    Row line = null!;
    Column card = null!;

    /// <param name="messageId">1 is the sentence, 2 to 7 are notes. Pictures that are shown already stay.</param>
    public void SetMessage(int messageId)
    {
        if (messageId < Sentence)
            return;
        line.Object.Active = messageId == Sentence;
        card.Object.Active = messageId >= FirstNote;
        if (messageId == Sentence)
            messageLabel.Text = "TUTORIAL_TEXT_1".UiLocalize();
        if (messageId < FirstNote || messageId - FirstNote >= notes.Length)
            return;
        var (key, atlas) = notes[messageId - FirstNote];
        noteAniTitleLabel.Text = $"TUTORIAL_{key}_TITLE".UiLocalize();
        noteAniDescLabel.Text = $"TUTORIAL_{key}_EXPLAIN".UiLocalize();
        var frame = animationFrames[messageId - FirstNote];
        frame.Object.Active = true;
        bool isAlone = animationFrames.Count(static other => other.Object.Active) == 1;
        foreach (var other in animationFrames)
            other.SetSize(isAlone ? TextWidth : Picture, isAlone ? TextWidth : Picture);
        Run(LessonPicture.Show(frame, atlas));
    }

    /// <summary>Fades out and goes.</summary>
    public void Close() => clips.Play(FadeOut).Ended += _ => Object.Destroy();

    protected override void Build()
    {
        foreach (var frame in animationFrames)
        {
            var film = frame.Object.Add<VL2SpriteAnimation>();
            (film.fps, film.mSnap) = (3, false);
            frame.Object.Active = false;
            pictures.With(frame);
        }
        line = Row(0, messageLabel).Padded(48, 14).On(Plate(Shape.Round));
        card = new Column { Gap = 10, Width = CardWidth }
            .Padded(28, 24)
            .On(Plate(Theme.Cards.LargeRadius))
            .With(pictures, noteAniTitleLabel, noteAniDescLabel);
        Object.With(clips, whole.With(line.At(0, 330), card.From(24, 172)));
        clips.Add(new Clip(FadeIn, 0.3).Fade(whole, 0, 1).Slide(whole, new(-60, 0), default));
        clips.Add(new Clip(FadeOut, 0.25).Fade(whole, 1, 0));
        clips.DefaultClip = FadeIn;

        static Shape Plate(float radius) => new(0, 0, SKColors.White, radius) { Shadows = [Theme.Cards.Shadow] };
    }
}
