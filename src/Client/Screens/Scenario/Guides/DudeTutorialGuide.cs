using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Explains a control: the game's guide character appears next to it with a speech balloon. The rest of the screen is
/// dark until the player taps.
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
    const float TailSize = 44;
    const float TextDistance = 200;
    const float TextLeft = -50;
    const float Gap = 44;
    const float EdgeMargin = 50;

    readonly ControlSpotlight spotlight = new();
    readonly Widget guide = new();
    readonly Label text = Message("", TextWidth);
    readonly Shape tail = new(TailSize, TailSize, SKColors.White, 8);
    Column balloon = null!;

    /// <summary>The side of the control on which the guide character appears.</summary>
    public enum Direction
    {
        Left,
        Right,
        Top,
        Bottom,
        Max,
    }

    /// <summary>Whether the player has tapped the screen to close the explanation.</summary>
    public bool ClickedScreen { get; private set; }

    /// <param name="control">The control to explain. This object already has to be at its position.</param>
    public void Initialize(string strKey, SceneObject control)
    {
        ClickedScreen = false;
        text.Text = KeyboardPlayInput.NameKeys(strKey.UiLocalize()).UnescapeNewLines();
        var direction = (Direction)Object.Template!.Variant;
        var area = spotlight.SetControl(control.Get<Widget>());
        guide.Object.Position = new(
            direction switch
            {
                Direction.Left => new(area.Left - Gap - FaceSize / 2, area.Center.Y),
                Direction.Right => new(area.Right + Gap + FaceSize / 2, area.Center.Y),
                Direction.Top => new(area.Center.X, area.Top + Gap + FaceSize / 2),
                _ => new Vector2(area.Center.X, area.Bottom - Gap - FaceSize / 2),
            },
            0
        );

        bool isBelow = direction switch
        {
            Direction.Top => false,
            Direction.Bottom => true,
            _ => control.WorldPosition.Y > 0,
        };
        float side = isBelow ? -1 : 1;
        balloon.Pivot = isBelow ? Pivot.TopLeft : Pivot.BottomLeft;
        balloon.At(TextLeft, side * (TextDistance - FaceSize / 2));
        tail.At(0, side * (TextDistance - FaceSize / 2));
    }

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Guides;
        spotlight.Object.Add<Trigger>().Clicked.Add(() => ClickedScreen = true);
        tail.Object.EulerAngles = new(0, 0, 45);
        balloon = Column(0, text)
            .Padded(PaddingSide, PaddingEnd)
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] });
        Object.With(spotlight, guide.With(CharacterDialog.CreateFace(FaceSize), balloon, tail));
    }

    /// <summary>Keeps the speech balloon inside the screen.</summary>
    protected override void LateFrame()
    {
        float left = guide.Object.WorldPosition.X + TextLeft;
        float maxX = Screen.Width / 2f - EdgeMargin;
        float overlapLeft = Math.Max(-maxX - left, 0);
        float overlapRight = Math.Max(left + balloon.Width - maxX, 0);
        balloon.Object.X = TextLeft + overlapLeft - overlapRight;
    }
}
