namespace Velmora;

/// <summary>Displays the state of an <see cref="IVLProgramFeature"/>.</summary>
public interface IVLUIFeature
{
    /// <summary>Returns the type of the <see cref="IVLProgramFeature"/> to which this feature is attached.</summary>
    Type GetPairFeatureType();
    void OnAttachFeature(IVLProgramFeature feature);
    void OnOpen();
    void OnClose();
    void OnStop();
    void OnRun();
    void OnReset();
    void OnIntro();
    void OnOutro();
}

/// <summary>
/// Base class of features that display the state of a <typeparamref name="T"/> and only handle some of the events.
/// </summary>
public abstract class VLUIFeatureBase<T> : IVLUIFeature
    where T : IVLProgramFeature
{
    public virtual Type GetPairFeatureType() => typeof(T);

    public virtual void OnAttachFeature(IVLProgramFeature feature) { }

    public virtual void OnOpen() { }

    public virtual void OnClose() { }

    public virtual void OnStop() { }

    public virtual void OnRun() { }

    public virtual void OnReset() { }

    public virtual void OnIntro() { }

    public virtual void OnOutro() { }
}
