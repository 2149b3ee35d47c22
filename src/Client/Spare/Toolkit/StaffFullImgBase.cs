namespace Velmora;

/// <summary>A full picture of a member of the staff.</summary>
public readonly record struct StaffFullImgBase(string SpriteName, bool IsAwakening);
