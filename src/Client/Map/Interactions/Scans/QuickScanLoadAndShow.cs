using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>A screen about what a scan has found; a new result reaches it while it is open.</summary>
public class QuickScanLoadAndShow : LoadAndShowUI<QuickScanAbstractData>
{
    public void SetContext(QuickScanAbstractData context)
    {
        Context = context;
        if (Controller != null)
            Controller.RefreshAppearance();
    }
}
