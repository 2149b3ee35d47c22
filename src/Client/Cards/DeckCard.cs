using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Card of a slot in a deck: shows the kind of notes that it stands for, and the star in the slot.</summary>
public sealed partial class DeckCard : Widget
{
    readonly PropertyType notes;
    readonly bool isSmall;

    /// <summary>Number of the latest request for an image. The image of an earlier star may arrive late.</summary>
    int latestRequest;

    /// <summary>Color of the note value if the star's costume increases it.</summary>
    public SKColor CostumeBuffColor { get; set; } = Theme.Stars.GoodTextColor;

    /// <summary>Whether the star in this slot leads the deck.</summary>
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

    /// <summary>Whether the stage disables leader skills. The leader's badge then shows a lock.</summary>
    public bool IsLeaderSkillDisabled
    {
        set => leader.SetContent(value ? "lock" : "crown", leader.Text, value ? Theme.SecondaryTextColor : Theme.Gold);
    }

    /// <summary>Shows a star with her bonus on the current stage, or an empty slot for null.</summary>
    public void Show(DeckListItem? item) => Show(item?.CharacterData, item?.GetNoteBonus(NoteType) ?? 0);

    /// <summary>Shows a star, or an empty slot for null.</summary>
    /// <param name="bonus">Added to the note value because the star has the element of the song.</param>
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
        backdrop.Fill = row.Element.GetColor();
        element.Fill = row.Element.GetColor();
        elementIcon.Name = row.Element.GetIcon();
        bonusIcon.Name = row.Element.GetIcon();
        name.ApplyName(star);
        level.ApplyLevelOrMax(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        statUp.ApplyStatUpLevel(star);
        int totalNoteValue = star.GetNote(NoteType) + bonus;
        StatMapperExtension.ApplyNoteValue(totalNoteValue, noteValue);
        noteValue.Color = star.GetCostumeNoteBonus() >= 1 ? CostumeBuffColor : Theme.TextColor;
        noteValueBar.ApplyAmount(totalNoteValue, MaxNoteValue);
        bonusRow.Object.Active = bonus > 0;
        bonusLabel.Text = isSmall ? "" : $"+{bonus:N0}";
        trainingChip.Object.Active = star.IsScheduled();
    }

    StatType NoteType => notes.ToNoteType();
}
