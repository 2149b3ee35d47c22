namespace Velmora;

/// <summary>What screens ask about the events that run.</summary>
public partial interface IUserEventMapper;
