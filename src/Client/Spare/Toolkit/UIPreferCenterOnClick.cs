namespace Velmora;

/// <summary>Centers an item of a <see cref="UIReuseGrid"/> when it is clicked, as far as the contents allow.</summary>
public class UIReuseCenterOnClick : WidgetCenterOnClick;

/// <summary>Centers an item when it is clicked, even at the ends of the list.</summary>
public class UIPreferCenterOnClick : NodeCenterOnClick;
