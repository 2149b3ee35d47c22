using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows an explanation during a song: a sentence above the lanes, or a card that demonstrates a type of note.
/// </summary>
public sealed class InGameTutorialMessage : Component
{
    const string FadeInClip = "ani_fade_in_out_1";
    const string FadeOutClip = "ani_fade_in_out_2";
    const float CardWidth = 420;
    const float TextWidth = 364;
    const float ImageSize = 176;
    const int SentenceId = 1;
    const int FirstNoteId = 2;

    /// <summary>
    /// For each type of note, a part of its text keys, and the atlas with the images of its animation.
    /// </summary>
    static readonly (string Key, string Atlas)[] notes =
    [
        ("TAP", "Tap"),
        ("LONG", "Long"),
        ("SLIDE", "Slide"),
        ("LINECHANGE", "SuperFlick"),
        ("FLICK", "Flick"),
        ("VIBRATO", "Vibrato"),
    ];

    readonly AnimationPlayer clips = new();
    readonly Label messageLabel = Text("", 34);
    readonly Label noteAniTitleLabel = Text("", 38);
    readonly Label noteAniDescLabel = Message("", TextWidth);
    readonly Widget content = new();
    readonly Image[] animationFrames = [.. notes.Select(static _ => new Image())];
    readonly Grid imageGrid = Grid(2, 12);
    Row sentencePanel = null!;
    Column noteCard = null!;

    /// <summary>
    /// Shows a message. Animations of notes that are already visible stay, so that several can be compared.
    /// </summary>
    /// <param name="messageId">1 for the sentence, 2 to 7 for a type of note.</param>
    public void SetMessage(int messageId)
    {
        if (messageId < SentenceId)
            return;
        sentencePanel.Object.Active = messageId == SentenceId;
        noteCard.Object.Active = messageId >= FirstNoteId;
        if (messageId == SentenceId)
            messageLabel.Text = "TUTORIAL_TEXT_1".UiLocalize();
        if (messageId < FirstNoteId || messageId - FirstNoteId >= notes.Length)
            return;
        var (key, atlas) = notes[messageId - FirstNoteId];
        noteAniTitleLabel.Text = $"TUTORIAL_{key}_TITLE".UiLocalize();
        noteAniDescLabel.Text = KeyboardPlayInput.Explain(key);
        var frame = animationFrames[messageId - FirstNoteId];
        frame.Object.Active = true;
        int visibleCount = animationFrames.Count(static image => image.Object.Active);
        float size = visibleCount == 1 ? TextWidth : ImageSize;
        foreach (var image in animationFrames)
            image.SetSize(size, size);
        Run(NoteTutorialImages.Show(frame, atlas));
    }

    /// <summary>Fades the message out and destroys it.</summary>
    public void Close() => clips.Play(FadeOutClip).Ended += _ => Object.Destroy();

    protected override void Build()
    {
        foreach (var frame in animationFrames)
        {
            var animation = frame.Object.Add<VL2SpriteAnimation>();
            animation.fps = 3;
            animation.mSnap = false;
            frame.Object.Active = false;
            imageGrid.With(frame);
        }
        sentencePanel = Row(0, messageLabel).Padded(48, 14).WithBackground(CreateBackground(Shape.Round));
        noteCard = new Column { Gap = 10, Width = CardWidth }
            .Padded(28, 24)
            .WithBackground(CreateBackground(Theme.Cards.LargeRadius))
            .With(imageGrid, noteAniTitleLabel, noteAniDescLabel);
        Object.With(clips, content.With(sentencePanel.At(0, 330), noteCard.AtTopLeft(24, 172)));
        clips.Add(new Clip(FadeInClip, 0.3).Fade(content, 0, 1).Slide(content, new(-60, 0), default));
        clips.Add(new Clip(FadeOutClip, 0.25).Fade(content, 1, 0));
        clips.DefaultClip = FadeInClip;

        static Shape CreateBackground(float radius) =>
            new(0, 0, SKColors.White, radius) { Shadows = [Theme.Cards.Shadow] };
    }
}
