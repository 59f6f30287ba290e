using System;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>Shows one field of a template, and lets a tester change it.</summary>
public abstract class PlayerTemplateObject : Behaviour
{
    [Stored] PlayerTemplateStatsType _statsType;

    public event Action? OnValueChanged;

    public PlayerTemplateStatsType StatsType => _statsType;

    public virtual void Init()
    {
    }

    /// <summary>Whenever the editor is opened: meanwhile the player may have more, or be another.</summary>
    public virtual void Refresh()
    {
    }

    public abstract void Clear();
    public abstract void SetValue(PlayerTemplateModel model);
    public abstract object RetrieveData();

    protected void TellOfChange() => OnValueChanged?.Raise();
}
