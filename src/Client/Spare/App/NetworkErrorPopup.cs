namespace Velmora;

/// <summary>Informs the player that the connection was lost.</summary>
public sealed class NetworkErrorPopup : NewCommonPopup;
