using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>What a list says of a star: one thing at a time, the most important one.</summary>
public enum StarState
{
    Normal,
    InDeck,
    Locked,
    Main,
    Leaving,
    Selected,
}

/// <summary>Why a star lies in the shade: she can't be chosen, or she isn't even there.</summary>
public enum CardOverlay
{
    None,
    Dim,
    Away,
}

/// <summary>
/// A star in a list: her face in the light of her element, her grade, her level, and the notes that she is good at. Her
/// teachers have such cards too.
/// </summary>
public sealed partial class StarCard : Widget
{
    /// <summary>Shows one of the player's stars; null leaves an empty card.</summary>
    /// <param name="showName">Her name stands in the place of her level.</param>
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

    /// <summary>Shows a star that nobody owns, with the grade that she begins with.</summary>
    public void Show(NewCharacterBase star)
    {
        Show(star, costume: null, star.DefaultGrade, isAwakened: false);
        caption.Text = star.Name;
    }

    /// <summary>Shows a teacher: her class, her subject, and how long her lesson takes.</summary>
    public void Show(StaffBase teacher)
    {
        contents.Object.Active = true;
        face.Show(teacher);
        plate.Fill = teacher.Type.GetColor();
        corner.Show(teacher);
        (notes.Name, notes.Color) = (teacher.Type.GetIcon(), teacher.Type.GetColor());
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

    /// <summary>The words below her, in place of her level.</summary>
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

    /// <summary>She has the place that another one may take.</summary>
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
            (overlay.Object.Active, clock.Object.Active, grade.Object.Active) = (
                value != CardOverlay.None,
                value == CardOverlay.Away,
                value != CardOverlay.Away
            );
            remainingTime.Text = "";
            remainingTimeBar.Object.Active = false;
        }
    }

    /// <summary>How long she is still away, and how much of that time is over.</summary>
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
        (notes.Name, notes.Color) = (star.Property.GetIcon(), star.Property.GetColor());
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
        grade.Set(0, false);
    }
}
