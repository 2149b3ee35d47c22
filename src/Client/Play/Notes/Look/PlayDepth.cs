namespace Velmora;

/// <summary>What lies over what in the picture of a play. Words lie below the heads of notes, so that they never hide one.</summary>
public static class PlayDepth
{
    public const int
        Stage = 0, Lights = 1, Crowd = 2, Panels = 5,
        Lanes = 10, Circles = 20, Beams = 21,
        BodyGlow = 30, BodyEdges = 31, Bodies = 32, Links = 33, Joints = 34,
        Words = 40, Heads = 50, Hits = 60, Displays = 70;
}
