namespace Velmora;

/// <summary>Opens the casting, on its first page if no other is named.</summary>
public sealed class CastingSceneParam : SceneParam
{
    public enum Page { Casting_Lobby, Casting_Legend, Casting_PickUp, Casting_Super, Casting_Normal, Casting_Type, Scout, Staff }

    public Page InitialCastingPageType { get; init; }
}
