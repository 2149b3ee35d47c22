using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A place of a deck: the notes that it plays, and the star who stands there.</summary>
public sealed partial class DeckCard : Widget
{
    readonly PropertyType notes;
    readonly bool isSmall;
    int latestRequest; // counts the stars: the picture of an earlier one may still be on its way

    /// <summary>Some costumes make her notes better: then their value has another colour.</summary>
    public SKColor CostumeBuffColor { get; set; } = Theme.Stars.GoodTextColor;

    /// <summary>She leads the deck.</summary>
    public bool IsLeader
    {
        get;
        set
        {
            field = value;
            leader.Object.Active = value;
            frame.Shadows = value ? Theme.Stars.Leader : [Theme.Cards.Shadow];
        }
    }

    /// <summary>The stage forbids what a leader does.</summary>
    public bool IsLeaderSkillDisabled
    {
        set
        {
            leaderIcon.Name = value ? "lock" : "crown";
            leader.Background.Fill = value ? Theme.SecondaryTextColor : Theme.Gold;
        }
    }

    /// <summary>As she is on this stage; nobody leaves the place empty.</summary>
    public void Show(DeckListItem? item) => Show(item?.CharacterData, item?.GetNoteBonus(NoteType) ?? 0);

    /// <param name="bonus">What the song's element adds to her notes.</param>
    public void Show(CharacterData? star, int bonus = 0)
    {
        int request = ++latestRequest;
        contents.Object.Active = star != null;
        emptyContents.Object.Active = star == null;
        if (star?.CharacterBase is not { } row)
            return;
        figure.Alpha = 0;
        CharacterDataExtension.ApplyFullImage(
            figure,
            star,
            () =>
            {
                if (request == latestRequest)
                    figure.Alpha = 1;
            }
        );
        (backdrop.Fill, element.Fill, elementIcon.Name, bonusIcon.Name) = (
            row.Element.GetColor(),
            row.Element.GetColor(),
            row.Element.GetIcon(),
            row.Element.GetIcon()
        );
        name.ApplyName(star);
        level.ApplyLevelOrMax(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        statUp.ApplyStatUpLevel(star);
        int note = star.GetNote(NoteType) + bonus;
        StatMapperExtension.ApplyNoteValue(note, noteValue);
        noteValue.Color = star.GetCostumeNoteBonus() >= 1 ? CostumeBuffColor : Theme.TextColor;
        noteValueBar.ApplyAmount(note, MaxNoteValue);
        bonusRow.Object.Active = bonus > 0;
        bonusLabel.Text = isSmall ? "" : $"+{bonus:N0}";
        trainingChip.Object.Active = star.IsScheduled();
    }

    StatType NoteType => (StatType)notes + 1;
}
