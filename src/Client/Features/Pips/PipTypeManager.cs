using System;

namespace Vantro.Orvex.Notifications;

/// <summary>Counts for the badges of one feature, and hears of what it counts until the player goes.</summary>
public abstract class PipTypeManager : IPipTypeManager
{
    HeardNews _heard;

    public abstract void Initialize();

    void IPipTypeManager.Clear()
    {
        _heard.Forget();
        Clear();
    }

    /// <inheritdoc cref="IPipTypeManager.Clear"/>
    protected virtual void Clear()
    {
    }

    /// <summary>Joins an event until the player goes, as in <c>Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged)</c>. Call it in <see cref="Initialize"/>.</summary>
    protected void Hear<TNews, T>(ref TNews news, T listener) where TNews : struct, INews<T> where T : Delegate => _heard.Keep(news.Join(listener), listener);

    /// <inheritdoc cref="Hear{TNews, T}"/>
    protected void Hear<T>(ref News<T> news, T listener) where T : Delegate => Hear<News<T>, T>(ref news, listener);
}
