namespace Velmora;

/// <summary>Shows what a part of the rules does.</summary>
public interface IVLUIFeature
{
    /// <summary>The part of the rules that it belongs to.</summary>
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

/// <summary>The partner of <typeparamref name="T"/>, which overrides what it needs.</summary>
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
