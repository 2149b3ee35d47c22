using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// The colors, hair, costume and pose of a person whom <see cref="Figure"/> draws. Each is a row of stars.csv or
/// staff.csv.
/// </summary>
public sealed record StarLook
{
    public required string Sprite { get; init; }
    public required SKColor HairColor { get; init; }

    /// <summary>Color at the ends of the hair. Null for a shade of the hair's own color.</summary>
    public SKColor? HairTipColor { get; init; }

    public required SKColor EyeColor { get; init; }
    public required SKColor SkinColor { get; init; }

    /// <summary>Main color of the costume.</summary>
    public required SKColor MainColor { get; init; }

    /// <summary>Color of ribbons, buttons and other decorations.</summary>
    public required SKColor TrimColor { get; init; }

    /// <summary>Second color of the costume, such as that of a shirt.</summary>
    public required SKColor SecondColor { get; init; }

    /// <summary>A key of <see cref="Haircuts.Fringes"/>.</summary>
    public required string Fringe { get; init; }

    /// <summary>A key of <see cref="Haircuts.Backs"/>.</summary>
    public required string Back { get; init; }

    /// <summary>Accessory on the head, such as "glasses". Empty for none.</summary>
    public string Accessory { get; init; } = "";

    public required string Costume { get; init; }

    /// <summary>Index in <see cref="Figure.Moods"/>.</summary>
    public int Mood { get; init; }

    /// <summary>Pose of the arm on the left side of the picture, such as "wave".</summary>
    public required string LeftArm { get; init; }
    public required string RightArm { get; init; }

    /// <summary>How far the leg on the left side of the picture is turned outwards, in degrees.</summary>
    public double LeftLegAngle { get; init; }
    public double RightLegAngle { get; init; }

    /// <summary>How far the head is tilted clockwise, in degrees.</summary>
    public double HeadTilt { get; init; }

    /// <summary>Whether the person has thick eyebrows and short lashes.</summary>
    public bool HasThickBrows { get; init; }

    /// <summary>Whether to draw the awakened form, with a crown, a halo and a cape.</summary>
    public bool IsAwakened { get; init; }

    public static StarLook Read(Sheet.Row row) =>
        new()
        {
            Sprite = row["sprite"],
            HairColor = row.GetColor("hair") ?? SKColors.Black,
            HairTipColor = row.GetColor("tip"),
            EyeColor = row.GetColor("eye") ?? SKColors.Black,
            SkinColor = row.GetColor("skin") ?? SKColor.Parse("#ffe6da"),
            MainColor = row.GetColor("top") ?? SKColors.White,
            TrimColor = row.GetColor("trim") ?? SKColors.White,
            SecondColor = row.GetColor("cloth") ?? SKColors.White,
            Fringe = row["fringe"],
            Back = row["back"],
            Accessory = row["extra"],
            Costume = row["costume"],
            Mood = (int)row.GetNumber("mood"),
            LeftArm = row["left_arm"],
            RightArm = row["right_arm"],
            LeftLegAngle = row.GetNumber("left_foot"),
            RightLegAngle = row.GetNumber("right_foot"),
            HeadTilt = row.GetNumber("lean"),
            HasThickBrows = row.GetFlag("bold"),
        };
}
