namespace Velmora;

/// <summary>
/// Keys of the badge nodes for events. A key that ends with an underscore is a prefix for the ID of an event.
/// </summary>
public static class DefineTicker
{
    public const string MAIN_INGAMEEVENT_NEW = nameof(MAIN_INGAMEEVENT_NEW);
    public const string MAIN_PLAYEVENT_NEW = nameof(MAIN_PLAYEVENT_NEW);
    public const string MAIN_PLAYEVENT_BONUS_NEW_ = nameof(MAIN_PLAYEVENT_BONUS_NEW_);
    public const string MARIGO_NEW = nameof(MARIGO_NEW);
    public const string MARIGO_NODE_ = nameof(MARIGO_NODE_);
    public const string MARIGO_MISSION_NEW_ = nameof(MARIGO_MISSION_NEW_);
    public const string MARIGO_BONUS_NEW_ = nameof(MARIGO_BONUS_NEW_);
}
