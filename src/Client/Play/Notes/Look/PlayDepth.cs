namespace Velmora;

/// <summary>
/// The drawing order during gameplay: greater values are drawn on top. Texts are below the heads of notes, so that they
/// never hide a note.
/// </summary>
public static class PlayDepth
{
    public const int Stage = 0;
    public const int Lights = 1;
    public const int Crowd = 2;
    public const int Panels = 5;
    public const int Lanes = 10;
    public const int Circles = 20;
    public const int Beams = 21;
    public const int BodyGlow = 30;
    public const int BodyEdges = 31;
    public const int Bodies = 32;
    public const int Links = 33;
    public const int Joints = 34;
    public const int Text = 40;
    public const int Heads = 50;
    public const int Hits = 60;
    public const int Displays = 70;
}
