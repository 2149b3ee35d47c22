namespace Velmora;

/// <summary>For items of a <see cref="UIReuseGrid"/>.</summary>
public class UIReuseCenterOnClick : WidgetCenterOnClick;

/// <summary>For items that stand in the middle even where the list ends.</summary>
public class UIPreferCenterOnClick : NodeCenterOnClick;
