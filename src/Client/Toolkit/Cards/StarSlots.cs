using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A star as one of several things, such as rewards.</summary>
public partial class CharacterSlot : SceneHostDynamicSlot<CharacterData, CharacterSlot>
{
    readonly StarFace face = new();

    public override void OnSetData(CharacterData star)
    {
        face.Grade.Object.Active = true;
        face.Show(star);
    }

    public void ShowOnlyThumbnail() => face.Grade.Object.Active = false;

    protected override void Build()
    {
        face.Object.Add<Trigger>().Clicked.Add(OnClick);
        Object.With(face);
    }
}

/// <summary>An entry of the scout list; of a star there are only pieces.</summary>
public partial class ScoutSlot : SceneHostDynamicSlot<ScoutData, ScoutSlot>
{
    readonly StarFace face = new();

    public override void OnSetData(ScoutData data)
    {
        if (data.Data is CharacterPieceScoutData piece) face.Show(piece.CharacterBase);
        face.Grade.Object.Active = false;
    }

    protected override void Build()
    {
        const float size = Theme.Marks.PieceMark;
        face.Object.Add<Trigger>().Clicked.Add(OnClick);
        Object.With(face.With(Dot("piece", Theme.Cool, size).Ringed(new(Theme.Marks.BadgeRing, SkiaSharp.SKColors.White))
            .At((face.Width - size) / 2 + Theme.Marks.BadgeRing, (face.Height - size) / 2 + Theme.Marks.BadgeRing)));
    }
}
