namespace Velmora;

/// <summary>The channels of music, each for one purpose.</summary>
public enum VL2MusicChannelType
{
    /// <summary>The music of the lobby and its screens.</summary>
    OutgameBgm1,

    /// <summary>Effects that go on and on, played as music.</summary>
    OutgameBgm2,
    PreviewBgm,

    /// <summary>The song of a play.</summary>
    IngameBgm,
    Voice,
}
