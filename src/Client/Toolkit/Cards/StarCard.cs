using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>What a list says of a star: one thing at a time, the most important one.</summary>
public enum StarState
{
    Plain,
    InDeck,
    Locked,
    Main,
    Leaving,
    Picked,
}

/// <summary>Why a star lies in the shade: she can't be chosen, or she isn't even there.</summary>
public enum CardVeil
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
    /// <param name="named">Her name stands in the place of her level.</param>
    public void Show(CharacterData? star, bool named = false)
    {
        if (star?.CharacterBase is not { } row)
        {
            Clear();
            return;
        }
        Show(row, star.CostumeBase, star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        bool grows = row.Type is NewCharacterBase.CharacterType.Basic or NewCharacterBase.CharacterType.ClassUp;
        line.Text = named || !grows ? row.Name : star.LevelOrMax();
    }

    /// <summary>Shows a star that nobody owns, with the grade that she begins with.</summary>
    public void Show(NewCharacterBase star)
    {
        Show(star, costume: null, star.DefaultGrade, isAwakened: false);
        line.Text = star.Name;
    }

    /// <summary>Shows a teacher: her class, her subject, and how long her lesson takes.</summary>
    public void Show(StaffBase teacher)
    {
        contents.Object.Active = true;
        face.Show(teacher);
        plate.Fill = teacher.Type.Color();
        corner.Show(teacher);
        (notes.Name, notes.Color) = (teacher.Type.Icon(), teacher.Type.Color());
        line.SetStaffTime(teacher.CompleteTime);
        Dress();
    }

    public StarState State
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Dress();
        }
    }

    public bool IsNew
    {
        get => newMark.Object.Active;
        set => newMark.Object.Active = value;
    }

    /// <summary>The words below her, in place of her level.</summary>
    public string Line
    {
        get => line.Text;
        set => line.Text = value;
    }
    public SKColor LineColor
    {
        get => line.Color;
        set => line.Color = value;
    }

    /// <summary>She has the place that another one may take.</summary>
    public bool IsCurrent
    {
        get;
        set
        {
            field = value;
            Dress();
        }
    }

    public CardVeil Veil
    {
        get;
        set
        {
            field = value;
            (veil.Object.Active, clock.Object.Active, grade.Object.Active) = (
                value != CardVeil.None,
                value == CardVeil.Away,
                value != CardVeil.Away
            );
            away.Text = "";
            wait.Object.Active = false;
        }
    }

    /// <summary>How long she is still away, and how much of that time is over.</summary>
    public void ShowWait(float seconds, float share)
    {
        away.SetRemainTimeHHMMSS(seconds, useCompleteText: true);
        wait.Object.Active = seconds >= 1;
        wait.Value = share;
    }

    void Show(NewCharacterBase star, CostumeBase? costume, int starGrade, bool isAwakened)
    {
        contents.Object.Active = true;
        face.Show(star, costume);
        plate.Fill = star.Element.Color();
        corner.Show(star.Element);
        (notes.Name, notes.Color) = (star.Property.Icon(), star.Property.Color());
        grade.Set(starGrade, isAwakened);
        frame.Fill = starGrade switch
        {
            >= 6 => Theme.Stars.Rainbow,
            5 => Theme.Stars.Gold,
            _ => Theme.Stars.Plain,
        };
        Dress();
    }

    void Clear()
    {
        contents.Object.Active = false;
        frame.Fill = Theme.Stars.Plain;
        grade.Set(0, false);
    }
}
