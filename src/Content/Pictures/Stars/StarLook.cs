using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>How one idol looks: a row of stars.csv. Names say which cut, costume and pose the figure takes.</summary>
public sealed record StarLook
{
    public required string Sprite { get; init; }
    public required SKColor HairColor { get; init; }
    public SKColor? HairTipColor { get; init; }
    public required SKColor EyeColor { get; init; }
    public required SKColor SkinColor { get; init; }
    public required SKColor MainColor { get; init; }
    public required SKColor TrimColor { get; init; }
    public required SKColor SecondColor { get; init; }
    public required string Fringe { get; init; }
    public required string Back { get; init; }
    public string Accessory { get; init; } = "";
    public required string Costume { get; init; }
    public int Mood { get; init; }
    public required string LeftArm { get; init; }
    public required string RightArm { get; init; }

    /// <summary>How far the feet stand apart, in degrees.</summary>
    public double LeftLegAngle { get; init; }
    public double RightLegAngle { get; init; }

    /// <summary>How far the head leans to one side, in degrees.</summary>
    public double HeadTilt { get; init; }

    /// <summary>Strong brows and short lashes.</summary>
    public bool HasThickBrows { get; init; }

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
