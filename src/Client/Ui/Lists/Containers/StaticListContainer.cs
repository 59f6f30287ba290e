using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Shows its items in the entries that stand in the screen's template; what doesn't fit isn't shown.</summary>
public class StaticListContainer : BaseListContainer
{
    [Stored] SceneObject[] m_entries = [];

    /// <summary>Items that can compare themselves are put in order first.</summary>
    [Stored] bool _shouldSortEntries;
    [Stored] bool _disableUnboundEntries;
    [Stored] bool _refreshAfterBind;

    IDataContextReceiver?[] _dataContextReceivers = [];
    List<IRefreshHandler>[] _refreshHandlersByEntryIndex = [];

    public IDataContextReceiver?[] DataContextReceivers => _dataContextReceivers;
    protected SceneObject[] Entries => m_entries;

    protected override void OnCreated()
    {
        base.OnCreated();
        IsReadyForInitialization = true;
        IsInitialized = true;
        _dataContextReceivers = Array.ConvertAll(m_entries, static entry => entry != null ? entry.GetComponent<IDataContextReceiver>() : null);
        if (_refreshAfterBind)
            _refreshHandlersByEntryIndex = Array.ConvertAll(m_entries, static entry =>
                entry != null ? entry.GetComponentsInChildren<IRefreshHandler>(includeInactive: true) : []);
    }

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList)
    {
        if (_shouldSortEntries && dataList is { Count: > 1 } && dataList[0] is IComparer comparer)
            dataList.SafeSort(comparer);
        if (!IsReadyForInitialization || dataList == null)
            return;

        ClearContents();
        for (var i = 0; i < dataList.Count; i++)
            AddContent(provider, dataList[i]);
        HideEntriesFrom(dataList.Count);
        if (_refreshAfterBind)
            RefreshEntries();
    }

    /// <summary>Adds all of them or, when they don't fit, none.</summary>
    public override void AddContents(IDataContextProvider? provider, IList dataList)
    {
        if (m_instances.Count + dataList.Count > m_entries.Length)
            return;

        foreach (var item in dataList)
        {
            var receiver = _dataContextReceivers[m_instances.Count];
            if (!Alive.IsAlive(receiver))
                continue;

            receiver.SceneObject.SetActive(true);
            receiver.BindDataContext(provider, item);
            m_instances.Add(receiver);
        }

        HideEntriesFrom(m_instances.Count);
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext)
    {
        var index = m_instances.Count;
        var receiver = index < _dataContextReceivers.Length ? _dataContextReceivers[index] : null;
        if (!Alive.IsAlive(receiver))
            return;

        m_entries[index].SetActive(true);
        AboutToBind(receiver, index);
        receiver.BindDataContext(provider, dataContext);
        DidBind(receiver, index);
        m_instances.Add(receiver);
    }

    public override void ClearContents()
    {
        foreach (var instance in m_instances)
            instance.ReleaseDataContext();
        m_instances.Clear();
        HideEntriesFrom(0);
    }

    public override void RemoveContent(object context) => throw new NotImplementedException();

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList, IList<SimpleTuple<int, object>>? groups) => throw NoGroups();

    public override void AddContents(IDataContextProvider? provider, IList dataList, IList<SimpleTuple<int, object>>? groups) => throw NoGroups();

    public override void AddContent(IDataContextProvider? provider, object? dataContext, int groupIndex) => throw NoGroups();

    public override void PrepareForInitialization()
    {
    }

    static NotImplementedException NoGroups() => new(
        "StaticListContainer doesn't support grouping - will need implementing if we do need this (but suggest looking for a different pattern in that case)");

    void HideEntriesFrom(int first)
    {
        for (var i = first; _disableUnboundEntries && i < m_entries.Length; i++)
            if (m_entries[i] != null)
                m_entries[i].SetActive(false);
    }

    void RefreshEntries()
    {
        for (var i = 0; i < m_entries.Length; i++)
            if (m_entries[i] != null && m_entries[i].ActiveSelf)
                _refreshHandlersByEntryIndex[i].ForEach(static handler => handler.RefreshAppearance());
    }
}
