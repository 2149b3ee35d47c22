namespace Velmora;

/// <summary>What screens ask about castings and scouts.</summary>
public partial interface IUserGachaMapper;
