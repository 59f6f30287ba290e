using System;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.LoadingScreen;

/// <summary>What is being fetched, and how much of it is there.</summary>
public class DownloadingBundleWidget : Widget<DownloadingBundleContext>
{
    static readonly string[] _percents = Enumerable.Range(0, 101).Select(static percent => percent.ToString(CultureInfo.InvariantCulture)).ToArray();

    [Stored] Label _name;
    [Stored] Label _percent;

    protected override void OnDidBindContext()
    {
        Hear(ref Context.OnReactiveEvent, Show);
        Show(Context.TargetIndex);
    }

    void Show(AssetBundleIndex? bundle)
    {
        SceneObject.SetActive(bundle != null);
        if (bundle == null)
            return;

        _name.Text = bundle.Name;
        _percent.Text = _percents[(int)(Math.Clamp(bundle.LoadProgress, 0, 1) * 100)];
    }
}
