namespace Velmora;

/// <summary>The music channels. Each has one purpose.</summary>
public enum VL2MusicChannelType
{
    /// <summary>The music of the lobby and its screens.</summary>
    OutgameBgm1,

    /// <summary>Sound effects that play in a loop.</summary>
    OutgameBgm2,

    /// <summary>The preview of a song.</summary>
    PreviewBgm,

    /// <summary>The song that is being played.</summary>
    IngameBgm,

    /// <summary>Spoken lines.</summary>
    Voice,
}
