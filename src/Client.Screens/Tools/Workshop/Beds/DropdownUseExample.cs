/*
 * Gives one array of options to a drop-down and a tab bar, both starting at place 0; a choice in
 * one is not passed to the other here.
 */
namespace Vantro.Client.Tools;

/// <summary>Equal options in a drop-down and as tabs.</summary>
public sealed class DropdownUseExample : Behaviour, IDataContextProvider
{
    [Stored] GenericButtonContext[] _options = [];
    [Stored] Dropdown _dropdown;
    [Stored] TabBar _tabBar;

    protected override void OnStarted()
    {
        _dropdown.SetOptions(_options.ToList(), 0);
        _tabBar.ClearAndGenerateContents(this, _options);
        _tabBar.SelectElement(0);
    }
}
