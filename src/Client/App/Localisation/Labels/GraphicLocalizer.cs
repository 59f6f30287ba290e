using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Client.UI;

/// <summary>
/// Chooses what the graphic beside it shows, by an id that may have places for parameters. It works only when something has changed, and
/// anew when the player reads another language.
/// </summary>
public abstract class GraphicLocalizer<TComponent, TValue> : Behaviour, IHashable, IRefreshHandler where TComponent : Graphic
{
    const int NoHash = -1;

    [Stored] protected string m_identifier = "";

    protected bool dirty = true;

    /// <summary>Given before the id was known.</summary>
    protected object?[] earlyIdentifierParams = [];
    string _currentIdentifier = "";
    int? _currentIdentifierHash;
    TComponent? _target;
    Action<IRefreshHandler>? _aboutToRefresh;
    Action<IRefreshHandler>? _didRefresh;

    /// <summary>A handler is held once.</summary>
    public event Action<IRefreshHandler> AboutToRefreshEvent
    {
        add => _aboutToRefresh = _aboutToRefresh - value + value;
        remove => _aboutToRefresh -= value;
    }

    /// <inheritdoc cref="AboutToRefreshEvent"/>
    public event Action<IRefreshHandler> DidRefreshEvent
    {
        add => _didRefresh = _didRefresh - value + value;
        remove => _didRefresh -= value;
    }

    /// <summary>Has its parameters filled in. An empty one is ignored.</summary>
    [AllowNull]
    public virtual string Identifier
    {
        get => string.IsNullOrEmpty(_currentIdentifier) ? m_identifier : _currentIdentifier;
        set
        {
            if (string.IsNullOrEmpty(value) || value == _currentIdentifier)
                return;

            _currentIdentifier = value;
            _currentIdentifierHash = null;
            ForceLocalize();
        }
    }

    /// <summary>Whether the template says what is shown, but for the parameters.</summary>
    public bool HasOwnIdentifier => m_identifier != "";

    public int IdentifierHash => _currentIdentifierHash ??= string.IsNullOrEmpty(Identifier) ? NoHash : MurMurHash3.Hash(Identifier);

    public TComponent? Target => _target == null ? _target = GetComponent<TComponent>() : _target;

    public void SetIdentifierParams(params object?[] args)
    {
        if (m_identifier == "")
            earlyIdentifierParams = args;
        if (args is { Length: > 0 } && Array.TrueForAll(args, static arg => arg != null))
            Identifier = Localization.StringExtensions.Format(CultureInfo.InvariantCulture, m_identifier, args);
    }

    public void ClearIdentifierParams() => Identifier = m_identifier;

    public void OverrideBaseIdentifier(string newIdentifier)
    {
        if (string.IsNullOrEmpty(newIdentifier))
            return;

        dirty = true;
        m_identifier = newIdentifier;
        ClearIdentifierParams();
    }

    public void SetDirty() => dirty = true;

    public virtual void UpdateHashes() => _currentIdentifierHash = null;

    public void ForceLocalize()
    {
        dirty = true;
        Localize();
    }

    public void RefreshAppearance()
    {
        if (this == null || !Enabled || !dirty)
            return;

        _aboutToRefresh?.Raise(this);
        Localize();
        _didRefresh?.Raise(this);
    }

    /// <summary>Finds the value and shows it, if something has changed.</summary>
    public abstract void Localize();

    protected override void OnCreated() => LocalizationEvents.LanguageChangedEvent += ForceLocalize;

    protected override void OnEnabled() => Localize();
}
