using System.Collections;
using System.Collections.Generic;

namespace Vantro.UI.Layout;

/// <summary>Gives its last place to a count of what doesn't fit.</summary>
public class OverflowableStaticList : StaticListContainer
{
    [Stored(Optional = true)] SceneObject? _overflowEntry;
    [Stored(Optional = true)] TextLocalizer? _overflowAmount;
    [Stored(Optional = true)] NumberPresentationLocaleSettings? _numberLocale;

    readonly List<object?> _contents = [];

    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList)
    {
        base.ClearAndGenerateContents(provider, dataList);
        ShowOverflow();
    }

    public override void AddContents(IDataContextProvider? provider, IList dataList)
    {
        foreach (var item in dataList)
            AddContentQuietly(provider, item);
        ShowOverflow();
    }

    public override void AddContent(IDataContextProvider? provider, object? dataContext)
    {
        AddContentQuietly(provider, dataContext);
        ShowOverflow();
    }

    public override void ClearContents()
    {
        _contents.Clear();
        base.ClearContents();
        ShowOverflow();
    }

    public override void RemoveContent(object context)
    {
    }

    void AddContentQuietly(IDataContextProvider? provider, object? dataContext)
    {
        _contents.Add(dataContext);
        base.AddContent(provider, dataContext);
    }

    void ShowOverflow()
    {
        if (_overflowEntry == null)
            return;

        var extra = _contents.Count - Entries.Length;
        _overflowEntry.SetActive(extra > 0);
        if (extra <= 0)
            return;

        Entries[^1].SetActive(false);
        if (_overflowAmount != null && _numberLocale != null)
        {
            // The last entry's own item is hidden too.
            var text = _numberLocale.GetContext(NumberPresentationStyle.FlatValue, SignedNumberVariant.ForceShowSign, cloneContext: true);
            text.TextParameters = [extra + 1];
            _overflowAmount.SetContext(text);
        }
    }
}
