using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Hands its context to a list of widgets, which draw themselves.</summary>
public class ContextDistributorWidget : Widget
{
    [Stored] List<Widget> _items = new();

    public override bool IsReactive
    {
        get => _items.Count > 0 && _items[0] != null;
        set => Live.ForEach(item => item.IsReactive = value);
    }

    List<Widget> Live => _items.Where(static item => item != null).ToList();

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        Live.ForEach(item => item.BindDataContext(null, dataContext));
    }

    public override void ReleaseDataContext()
    {
        Live.ForEach(static item => item.ReleaseDataContext());
        base.ReleaseDataContext();
    }

    public override void RefreshAppearance()
    {
    }
}
