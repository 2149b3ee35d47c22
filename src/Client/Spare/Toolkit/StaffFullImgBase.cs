namespace Velmora;

/// <summary>The full-body image of a teacher.</summary>
public readonly record struct StaffFullImgBase(string SpriteName, bool IsAwakening);
