using System.Collections.Generic;

namespace Vantro.Orvex.SectionChange;

/// <summary>A way to a section, as a file in the content tells it.</summary>
public abstract class SectionChangeAction : SettingsAsset, ISectionChangeAction
{
    const int NoModule = -1;

    [Stored] SectionID _sectionID;
    [Stored] bool _disabled;
    /// <summary>What is new there.</summary>
    [Stored] PipTypeFilter _pipTypeFilter = new();

    /// <summary>The name of the key that leads there too; empty for none.</summary>
    [Stored] string _shortcut = "";

    /// <summary>What its button in the menus shows, and behind the button of which section it stands there: for the files NAME.place.xml.</summary>
    [Stored(Optional = true)] Sprite? _icon;
    [Stored(Optional = true)] LocaleTextContext? _text;
    [Stored] SectionID _after;

    /// <summary>The module of the station in which the place lies. Until it is built no column has a button for it.</summary>
    [Stored] int _module = NoModule;

    /// <summary>What flies to its button once the player has got it: the names of the kinds of rewards.</summary>
    [Stored] string[] _receives = [];

    public SectionID SectionID => _sectionID;
    public Sprite? Icon => _icon;
    public LocaleTextContext? Text => _text;
    public SectionID After => _after;
    public IReadOnlyList<string> Receives => _receives;

    /// <summary>Otherwise no menu has a button for it.</summary>
    public virtual bool IsOffered => true;

    /// <summary>Whether the section is offered only once the player knows the menus: it stands behind all others there, so that none of them moves.</summary>
    public virtual bool ComesLater => false;
    public bool IsBuilt => _module == NoModule || Hub.App.Services.GetService<StarbaseService>() is not { } station || station.GetCurrentLevel(_module) > 0;
    public InputAction? InputAction => ShortcutsManager.Instance.Find(_shortcut);

    public bool CanExecute(object context)
    {
        var can = false;
        OneByOne.Try(this, "when its button was shown", _ => can = !_disabled && IsBuilt && SectionSceneChangeController.IsOpen(_sectionID) && CanExecuteInternal(context));
        return can;
    }

    public PipTypeFilter GetPipType() => _pipTypeFilter;

    public abstract void Execute(object context);

    protected abstract bool CanExecuteInternal(object context);

    protected static void ChangeTo(SectionID section, object? argument = null) => section.Enter(argument);
}
