using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.FleetBar;

/// <summary>A drydock that the player could build next, or that needs a ship. A click shows what it takes.</summary>
public class GotoModuleWidget : Widget<ModuleData>
{
    /// <summary>{0} is the module's id.</summary>
    [Stored] TextLocalizer _name = null!;
    [Stored] TextLocalizer _state = null!;
    [Stored] LocaleTextContext _unbuilt = null!;

    /// <summary>Nothing is missing for it.</summary>
    [Stored] LocaleTextContext _buildable = null!;
    [Stored] LocaleTextContext _inWork = null!;
    [Stored] LocaleTextContext _empty = null!;
    [Stored] Button _button = null!;
    LocaleTextContext? _shown;

    protected override void OnCreated()
    {
        base.OnCreated();
        _button.Clicked.Add(Show);
    }

    protected override void OnDidBindContext() => _name.SetIdentifierParams(m_context.ModuleID);

    protected override void OnUpdate()
    {
        if (m_context == null)
            return;
        var state = m_context.CurrentLevel > 0 ? _empty : m_context.Job != null ? _inWork : m_context.CurrentStatus == BuildStatus.ReadyToBuild ? _buildable : _unbuilt;
        if (state != _shown)
            _state.SetContext(_shown = state);
    }

    void Show()
    {
        if (m_context != null && DataProvider is IActionHandler owner)
            owner.RequestAction(m_context, ActionType.View, -1, ActionBehaviour.Default, null);
    }
}
