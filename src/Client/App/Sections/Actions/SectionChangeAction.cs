#nullable disable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Notifications;

namespace Vantro.Orvex.SectionChange;

/// <summary>A way to a section, as a file in the content tells it.</summary>
public abstract class SectionChangeAction : SettingsAsset, ISectionChangeAction
{
    [Stored] SectionID _sectionID;
    [Stored] bool _disabled;
    /// <summary>What is new there.</summary>
    [Stored] PipTypeFilter _pipTypeFilter = new();

    /// <summary>The name of the key that leads there too; empty for none.</summary>
    [Stored] string _shortcut = "";

    /// <summary>What its button in the menus shows, and behind the button of which section it stands there: for the files NAME.place.xml.</summary>
    [Stored(Optional = true)] Sprite _icon;
    [Stored(Optional = true)] LocaleTextContext _text;
    [Stored] SectionID _after;

    public SectionID SectionID => _sectionID;
    public Sprite Icon => _icon;
    public LocaleTextContext Text => _text;
    public SectionID After => _after;
    public InputAction InputAction => ShortcutsManager.Instance.Find(_shortcut);

    public bool CanExecute(object context) => !_disabled && SectionSceneChangeController.IsOpen(_sectionID) && CanExecuteInternal(context);

    public PipTypeFilter GetPipType() => _pipTypeFilter;

    public abstract void Execute(object context);

    protected abstract bool CanExecuteInternal(object context);

    protected static void ChangeTo(SectionID section, object argument = null) => Hub.SectionManager.TriggerSectionChange(section, argument);
}
