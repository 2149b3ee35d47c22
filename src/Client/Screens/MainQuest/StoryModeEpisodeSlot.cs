/*
 * Draws one episode as a planet in the scrolling story map. OnSetData picks the sprite and the
 * locked look once per episode, while LateFrame recomputes position, size and glow every frame
 * from the distance between the slot and the center of the scroll view. Only planetGroup is moved
 * and scaled, so the slot itself keeps its fixed size in the list.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The planet of an episode. It moves along the road, and is largest in the center of the screen.</summary>
public sealed class StoryModeEpisodeSlot : SceneHostDynamicSlot<MainQuestEpisodeData, StoryModeEpisodeSlot>
{
    const float Width = 620;
    const float Height = 600;
    const float Size = 520;
    const float GlowScale = 0.65f;
    const float MinScale = 0.52f;
    const float LockSize = 180;
    const float LockIconSize = 88;

    readonly Image planet = Sprite("", Size, Size);
    readonly Shape glow = new(Size * GlowScale, Size * GlowScale, null, Shape.Round)
    {
        Shadows = [new(0, 90, Theme.Rgb(0xc9a6ff, 0xd0))],
    };
    readonly Shape lockIcon = new Shape(LockSize, LockSize, Theme.Rgb(0x1a0f45, 0xd9), Shape.Round)
        .WithBorder(new(8, Theme.White(0x60)))
        .With(new Icon("lock", LockIconSize));
    readonly Widget planetGroup = new();
    ScrollView? scrollView;

    /// <summary>Returns the name of the sprite that shows the planet of an episode.</summary>
    public static string GetPlanetSprite(MainQuestEpisodeData episode) =>
        MainQuestBase.GetPlanetSpriteName(episode.MainQuestDataList.Select(static quest => quest.Row));

    public override void OnSetData(MainQuestEpisodeData data)
    {
        planet.SpriteName = GetPlanetSprite(data);
        bool isLocked = data.State == StageState.ST_LOCKED;
        lockIcon.Object.Active = isLocked;
        planet.Alpha = isLocked ? 0.5f : 1;
    }

    protected override void Build()
    {
        Object.Add<Widget>().Sized(Width, Height);
        Object.With(planetGroup.Sized(glow.Width, glow.Height).With(glow, planet, lockIcon).OnClick(OnClick));
    }

    protected override void LateFrame()
    {
        // The parent is looked up here and then kept; until the slot lies within a scroll view,
        // the frame changes nothing.
        scrollView ??= Object.FindInParents<ScrollView>();
        if (scrollView == null)
            return;
        float x = -scrollView.GetOffsetToCenter(Object).X;
        float distance = Math.Min(MathF.Abs(x) / Width, 1);
        // Smoothstep flattens the change at both ends. At x = 310, distance is 0.5, easedDistance
        // is 0.5 and the scale is 0.76; from 620 on, the scale stays at 0.52.
        float easedDistance = distance * distance * (3 - 2 * distance);
        float scale = Blend.Lerp(1, MinScale, easedDistance);
        // GetHeight counts from the center of the screen but Y from the center of the list, 114
        // higher. In the center, 100 - 114 gives -14.
        planetGroup.Object.Y = StoryRoad.GetHeight(x) - StoryRoad.PlanetListHeight;
        planetGroup.Object.Scale = new(scale, scale, 1);
        glow.Alpha = 1 - distance;
    }
}
