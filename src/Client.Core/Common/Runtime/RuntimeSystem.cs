using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>A piece of logic that runs each frame without a scene object of its own. Groups decide the order.</summary>
public abstract class RuntimeSystem : SettingsAsset
{
    public virtual int Priority => int.MaxValue;

    public virtual void Initialize()
    {
    }

    public virtual void Update()
    {
    }

    /// <summary>Runs after every update of the frame.</summary>
    public virtual void LateUpdate()
    {
    }

    public virtual void Destroy()
    {
    }
}
