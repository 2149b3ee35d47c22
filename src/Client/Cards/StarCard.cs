using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What the icon on a star's card says about her. A card has only one icon, so lists choose the most important state.
/// </summary>
public enum StarState
{
    Normal,
    InDeck,

    /// <summary>The player has protected the star from being used up or released.</summary>
    Locked,

    /// <summary>The star represents the player, or leads a deck.</summary>
    Main,

    /// <summary>The player has marked the star to be removed.</summary>
    Leaving,
    Selected,
}

/// <summary>Why a card is darkened: the star can't be selected, or she is away for a lesson or a tour.</summary>
public enum CardOverlay
{
    None,
    Dim,
    Away,
}

/// <summary>
/// Card in a list of stars. It shows the star's face, her element, grade and level, and the kind of notes that she is
/// good at. Lists of teachers use the same card.
/// </summary>
public sealed partial class StarCard : Widget
{
    /// <summary>Shows one of the player's stars, or an empty card for null.</summary>
    /// <param name="showName">Whether to show the star's name instead of her level.</param>
    public void Show(CharacterData? star, bool showName = false)
    {
        if (star?.CharacterBase is not { } row)
        {
            Clear();
            return;
        }
        Show(row, star.CostumeBase, star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        bool hasLevels = row.Type is NewCharacterBase.CharacterType.Basic or NewCharacterBase.CharacterType.ClassUp;
        caption.Text = showName || !hasLevels ? row.Name : star.GetLevelText();
    }

    /// <summary>Shows a star that the player doesn't own, with her initial grade.</summary>
    public void Show(NewCharacterBase star)
    {
        Show(star, costume: null, star.DefaultGrade, isAwakened: false);
        caption.Text = star.Name;
    }

    /// <summary>Shows a teacher with their class, their subject and the duration of a lesson.</summary>
    public void Show(StaffBase teacher)
    {
        contents.Object.Active = true;
        face.Show(teacher);
        plate.Fill = teacher.Type.GetColor();
        corner.Show(teacher);
        notes.Name = teacher.Type.GetIcon();
        notes.Color = teacher.Type.GetColor();
        caption.SetStaffTime(teacher.CompleteTime);
        ApplyStyle();
    }

    public StarState State
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ApplyStyle();
        }
    }

    public bool IsNew
    {
        get => newMark.Object.Active;
        set => newMark.Object.Active = value;
    }

    /// <summary>Whether the player can improve the star now.</summary>
    public bool IsReady
    {
        get => readyMark.Object.Active;
        set => readyMark.Object.Active = value;
    }

    /// <summary>Text below the star's face. By default, it is her level.</summary>
    public string Caption
    {
        get => caption.Text;
        set => caption.Text = value;
    }
    public SKColor CaptionColor
    {
        get => caption.Color;
        set => caption.Color = value;
    }

    /// <summary>Whether the card is highlighted as the current choice, which the player may replace.</summary>
    public bool IsCurrent
    {
        get;
        set
        {
            field = value;
            ApplyStyle();
        }
    }

    public CardOverlay Overlay
    {
        get;
        set
        {
            field = value;
            overlay.Object.Active = value != CardOverlay.None;
            clock.Object.Active = value == CardOverlay.Away;
            grade.Object.Active = value != CardOverlay.Away;
            remainingTime.Text = "";
            remainingTimeBar.Object.Active = false;
        }
    }

    /// <summary>Shows how long the star or teacher is still away.</summary>
    /// <param name="elapsedFraction">Elapsed fraction of the whole time, from 0 to 1.</param>
    public void ShowRemainingTime(float seconds, float elapsedFraction)
    {
        remainingTime.SetRemainTimeHHMMSS(seconds, useCompleteText: true);
        remainingTimeBar.Object.Active = seconds >= 1;
        remainingTimeBar.Value = elapsedFraction;
    }

    void Show(NewCharacterBase star, CostumeBase? costume, int starGrade, bool isAwakened)
    {
        contents.Object.Active = true;
        face.Show(star, costume);
        plate.Fill = star.Element.GetColor();
        corner.Show(star.Element);
        notes.Name = star.Property.GetIcon();
        notes.Color = star.Property.GetColor();
        grade.Set(starGrade, isAwakened);
        frame.Fill = starGrade switch
        {
            >= 6 => Theme.Stars.RainbowFrame,
            5 => Theme.Stars.GoldFrame,
            _ => Theme.Stars.PlainFrame,
        };
        ApplyStyle();
    }

    void Clear()
    {
        contents.Object.Active = false;
        frame.Fill = Theme.Stars.PlainFrame;
        grade.Set(0, awakened: false);
    }
}
