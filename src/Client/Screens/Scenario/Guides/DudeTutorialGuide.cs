using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The star who speaks for the house stands beside a control and explains it. All around the control is dark until the
/// player taps.
/// </summary>
[TemplatePath(Path + "Left", (int)Direction.Left), TemplatePath(Path + "Right", (int)Direction.Right)]
[TemplatePath(Path + "Top", (int)Direction.Top), TemplatePath(Path + "Bottom", (int)Direction.Bottom)]
public sealed class DudeTutorialGuide : Component
{
    public const string Path = "Prefabs/Scenes/Common/Tutorial_Dude_withText_";

    const float FaceSize = 170;
    const float TextWidth = 420;
    const float PaddingSide = 36;
    const float PaddingEnd = 26;
    const float Tail = 44;
    const float TextAway = 200;
    const float TextLeft = -50;
    const float Gap = 44;
    const float EdgeMargin = 50;

    readonly ControlLight light = new();
    readonly Widget guide = new();
    readonly Label words = Message("", TextWidth);
    readonly Shape tail = new(Tail, Tail, SKColors.White, 8);
    Column balloon = null!;

    /// <summary>The side of the control on which she stands.</summary>
    public enum Direction
    {
        Left,
        Right,
        Top,
        Bottom,
        Max,
    }

    /// <summary>The player has read it.</summary>
    public bool ClickedScreen { get; private set; }

    /// <param name="control">The guide stands on its place.</param>
    public void Initialize(string strKey, SceneObject control)
    {
        ClickedScreen = false;
        words.Text = strKey.UiLocalize().WithLines();
        var direction = (Direction)Object.Template!.Variant;
        var area = light.Leave(control.Get<Widget>());
        guide.Object.Position = new(
            direction switch
            {
                Direction.Left => new(area.Left - Gap - FaceSize / 2, area.Middle.Y),
                Direction.Right => new(area.Right + Gap + FaceSize / 2, area.Middle.Y),
                Direction.Top => new(area.Middle.X, area.Top + Gap + FaceSize / 2),
                _ => new Vector2(area.Middle.X, area.Bottom - Gap - FaceSize / 2),
            },
            0
        );

        bool isBelow = direction != Direction.Top && (direction == Direction.Bottom || control.WorldPosition.Y > 0);
        float side = isBelow ? -1 : 1;
        balloon.Pivot = isBelow ? Pivot.TopLeft : Pivot.BottomLeft;
        balloon.At(TextLeft, side * (TextAway - FaceSize / 2));
        tail.At(0, side * (TextAway - FaceSize / 2));
    }

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Guides;
        light.Object.Add<Trigger>().Clicked.Add(() => ClickedScreen = true);
        tail.Object.Angles = new(0, 0, 45);
        balloon = Column(0, words)
            .Padded(PaddingSide, PaddingEnd)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] });
        Object.With(light, guide.With(CharacterDialog.Face(FaceSize), balloon, tail));
    }

    /// <summary>The words stay inside the screen.</summary>
    protected override void LateFrame()
    {
        float left = guide.Object.WorldPosition.X + TextLeft;
        float most = Screen.Width / 2f - EdgeMargin;
        balloon.Object.X = TextLeft + Math.Max(-most - left, 0) - Math.Max(left + balloon.Width - most, 0);
    }
}
