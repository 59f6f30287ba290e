using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class CanvasController : Behaviour
{
    public bool ShouldDestroyOnHide { get; set; }
    public VisibilityState VisibilityState => VisibilityState.Unknown;
    public object Context => null;

    public void Show()
    {
    }

    public void Hide()
    {
    }

    public void BindDataContext(object provider, object dataContext)
    {
    }
}
