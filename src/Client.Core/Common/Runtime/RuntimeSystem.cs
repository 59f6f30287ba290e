using System;

namespace Vantro.Client.Core;

/// <summary>A piece of logic that runs each frame without a scene object of its own. Groups decide the order.</summary>
public abstract class RuntimeSystem : SettingsAsset
{
    HeardNews _heard;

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

    internal void StopHearing() => _heard.Forget();

    /// <summary>Joins an event until the system is destroyed, as in <c>Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged)</c>.</summary>
    protected void Hear<TNews, T>(ref TNews news, T listener) where TNews : struct, INews<T> where T : Delegate => _heard.Keep(news.Join(listener), listener);

    /// <inheritdoc cref="Hear{TNews, T}"/>
    protected void Hear<T>(ref News<T> news, T listener) where T : Delegate => Hear<News<T>, T>(ref news, listener);
}
