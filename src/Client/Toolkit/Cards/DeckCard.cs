using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A place of a deck: the notes that it plays, and the star who stands there.</summary>
public sealed partial class DeckCard : Widget
{
    /// <param name="highest">The value of notes that fills the bar.</param>
    /// <param name="match">What the song's element adds, in percent.</param>
    public void Show(CharacterData? star, int highest, int match = 0)
    {
        contents.Object.Active = star != null;
        empty.Object.Active = star == null;
        if (star?.CharacterBase is not { } row) return;
        int note = star.GetNote();
        (light.Fill, element.Fill, elementIcon.Name, matchIcon.Name) = (row.Element.Color(), row.Element.Color(), row.Element.Icon(), row.Element.Icon());
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        level.ApplyLevelOrMax(star, "Lv. {0}");
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        StatMapperExtension.ApplyNoteValue(note, value);
        power.ApplyAmount(note, highest);
        matching.Object.Active = match > 0;
        bonus.Text = $"+{match}%";
    }

    public bool IsLeader
    {
        get => leader.Object.Active;
        set
        {
            leader.Object.Active = value;
            frame.Shadows = value ? Theme.Stars.Leading : [Theme.Cards.Shadow];
        }
    }
}
