namespace Velmora;

/// <summary>Parameters that a caller passes to the scene that it opens.</summary>
public class SceneParam
{
    /// <summary>The variant of the layout to show.</summary>
    public int MultiTemplateIndex { get; set; }
}

/// <summary>Base class of the parameters that a caller passes to a popup.</summary>
public abstract class PopupParam;
