using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>The tab bar of each section. The context answers for that of the current one.</summary>
public partial class ShopSectionContext
{
    readonly Dictionary<SectionID, ITabBar> _tabStatePerSection = [];
    ITabBar? _tabData;

    public IList? DataTabs => _tabData?.DataTabs;
    public int Pip => _tabData?.Pip ?? 0;
    public PipTypeFilter?[]? Pips => _tabData?.Pips;
    public InputAction[]? ShortcutInputActions => null;

    public int SelectedTabIndex
    {
        get => _tabData?.SelectedTabIndex ?? 0;
        set
        {
            if (_tabData == null || _tabData.SelectedTabIndex == value)
                return;
            _tabData.SelectedTabIndex = value;
            DirtyFlagsObservable.SetFlag(Elements.SELECTED_TAB);
        }
    }

    /// <summary>A section that has a bar keeps it, unless it is to be replaced; the chosen tab stays in both cases.</summary>
    public void InjectTabData(SectionID section, LocaleTextContext[]? tabLocaleContexts, LocaleTextContext[]? additionalTabLocaleContexts, string[]? tabIconIdentifiers,
        PipTypeFilter[]? pipTypes, bool setCurrentSection, bool overrideExistingTabs)
    {
        var bar = _tabStatePerSection.GetValueOrDefault(section);
        if (bar == null || overrideExistingTabs)
            CreateTabContext(section, tabLocaleContexts ?? [], additionalTabLocaleContexts ?? [], tabIconIdentifiers ?? [], pipTypes, bar?.SelectedTabIndex ?? 0);
        if (setCurrentSection)
            _tabData = _tabStatePerSection.GetValueOrDefault(section);
    }

    void CreateTabContext(SectionID section, LocaleTextContext[] labels, LocaleTextContext[] moreLabels, string[] icons, PipTypeFilter[]? pipTypes, int selectedIndex)
    {
        var count = Math.Max(labels.Length, icons.Length);
        if (count == 0)
            return;

        var tabs = new List<GenericButtonContext>(count);
        foreach (var label in labels)
            tabs.Add(new GenericButtonContext { LayoutType = ButtonLayoutType.LabelOnly, MainTextContext = label, OverrideLabelConfiguration = true });
        for (var i = 0; i < moreLabels.Length; i++)
        {
            var tab = TabAt(i);
            (tab.ShowAdditionalText, tab.AdditionalTextContext, tab.OverrideLabelConfiguration) = (true, moreLabels[i], true);
        }

        for (var i = 0; i < icons.Length; i++)
        {
            var tab = TabAt(i);
            (tab.LayoutType, tab.ActionIconIdentifier, tab.OverrideIconConfiguration) = (ButtonLayoutType.IconOnly, icons[i], true);
        }

        _tabStatePerSection[section] = new TabBarData<GenericButtonContext> { TabContexts = tabs, Pips = pipTypes, SelectedTabIndex = Math.Max(0, selectedIndex) };

        GenericButtonContext TabAt(int index)
        {
            if (index == tabs.Count)
                tabs.Add(new GenericButtonContext());
            return tabs[index];
        }
    }
}
