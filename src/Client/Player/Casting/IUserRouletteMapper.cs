namespace Velmora;

/// <summary>What screens ask about the lucky box.</summary>
public partial interface IUserRouletteMapper;
