using System.Linq;

namespace Vantro.Orvex.FleetBar;

/// <summary>A drydock that the player could build next, or that needs a ship. A click shows what it takes.</summary>
public class GotoModuleWidget : Widget<ModuleData>
{
    /// <summary>{0} is the module's id.</summary>
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _state;
    [Stored] LocaleTextContext _unbuilt = null!;

    /// <summary>Nothing is missing for it.</summary>
    [Stored] LocaleTextContext _buildable = null!;
    [Stored] LocaleTextContext _inWork = null!;

    /// <summary>The work has ended and waits to be collected.</summary>
    [Stored] LocaleTextContext _done = null!;
    [Stored] LocaleTextContext _empty = null!;
    [Stored] Button _button;
    [Stored] SceneObject _open;
    [Stored] SceneObject _locked;
    LocaleTextContext? _shown;

    /// <summary>What has to be built before it, and up to which level.</summary>
    Requirement? _missing;
    LocaleTextContext? _needed;

    protected override void OnCreated() => _button.Clicked.Add(Show);

    protected override void OnDidBindContext()
    {
        _name.SetIdentifierParams(m_context.ModuleID);
        _missing = m_context.GetRequirements(ActionType.Upgrade)?.OfType<Requirement>().FirstOrDefault(static need => !need.IsMet);
        _needed = _missing == null ? null : new LocaleTextContext("needed_drydock", "fleet_bar") { ForceLocalizeParams = true, TextParameters = [RequirementTexts.NameOf(_missing), _missing.Level] };
    }

    protected override void OnUpdate()
    {
        if (m_context == null)
            return;
        var state = m_context.CurrentLevel > 0 ? _empty
            : m_context.Job is { } job ? job.State == JobState.Complete ? _done : _inWork
            : m_context.CurrentStatus == BuildStatus.ReadyToBuild ? _buildable
            : _missing is { IsMet: false } ? _needed!
            : _unbuilt;
        if (state == _shown)
            return;

        _state.SetContext(_shown = state);
        _open.SetActive(state != _needed);
        _locked.SetActive(state == _needed);
    }

    void Show()
    {
        if (m_context != null && DataProvider is IActionHandler owner)
            owner.RequestAction(m_context, ActionType.View, -1, ActionBehaviour.Default, null);
    }
}
