using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>How one idol looks: a row of stars.csv. Names say which cut, costume and pose the figure takes.</summary>
public sealed record StarLook
{
    public required string Sprite { get; init; }
    public required SKColor Hair { get; init; }
    public SKColor? Tip { get; init; }
    public required SKColor Eye { get; init; }
    public required SKColor Skin { get; init; }
    public required SKColor Top { get; init; }
    public required SKColor Trim { get; init; }
    public required SKColor Cloth { get; init; }
    public required string Fringe { get; init; }
    public required string Back { get; init; }
    public string Extra { get; init; } = "";
    public required string Costume { get; init; }
    public int Mood { get; init; }
    public required string LeftArm { get; init; }
    public required string RightArm { get; init; }

    /// <summary>How far the feet stand apart, in degrees.</summary>
    public double LeftFoot { get; init; }
    public double RightFoot { get; init; }

    /// <summary>How far the head leans to one side, in degrees.</summary>
    public double Lean { get; init; }

    /// <summary>Strong brows and short lashes.</summary>
    public bool Bold { get; init; }

    public bool Awake { get; init; }

    public static StarLook Read(Sheet.Row row) =>
        new()
        {
            Sprite = row["sprite"],
            Hair = row.Color("hair") ?? SKColors.Black,
            Tip = row.Color("tip"),
            Eye = row.Color("eye") ?? SKColors.Black,
            Skin = row.Color("skin") ?? SKColor.Parse("#ffe6da"),
            Top = row.Color("top") ?? SKColors.White,
            Trim = row.Color("trim") ?? SKColors.White,
            Cloth = row.Color("cloth") ?? SKColors.White,
            Fringe = row["fringe"],
            Back = row["back"],
            Extra = row["extra"],
            Costume = row["costume"],
            Mood = (int)row.Number("mood"),
            LeftArm = row["left_arm"],
            RightArm = row["right_arm"],
            LeftFoot = row.Number("left_foot"),
            RightFoot = row.Number("right_foot"),
            Lean = row.Number("lean"),
            Bold = row.Flag("bold"),
        };
}
