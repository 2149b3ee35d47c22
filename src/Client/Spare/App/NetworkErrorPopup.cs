namespace Velmora;

/// <summary>Tells of a lost connection.</summary>
public sealed class NetworkErrorPopup : NewCommonPopup;
