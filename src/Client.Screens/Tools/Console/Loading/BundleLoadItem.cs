using System.Collections;

namespace Vantro.Client.Tools;

/// <summary>A bundle that is loaded, and how many hold it: red for one that never goes. It leaves with its bundle.</summary>
public class BundleLoadItem : Behaviour
{
    const float FadePerSecond = 2;

    [Stored] Label _label;
    [Stored] Image _sprite;
    [Stored] CanvasGroup _canvasGroup;
    [Stored] Color _failed = Color.White;

    public void SetBundleOverviewMetaData(BundleOverviewMetaData metaData)
    {
        (_canvasGroup.Alpha, _sprite.FillAmount) = (0, 0);
        StartRoutine(Show(metaData));
    }

    IEnumerator Show(BundleOverviewMetaData data)
    {
        var color = _label.Color;
        for (var shown = 0f; !data.unloaded; shown += FadePerSecond * Clock.Delta)
        {
            _canvasGroup.Alpha = float.Min(shown, 1);
            _sprite.FillAmount = data.progress;
            _label.Color = data.downloadFailed ? _failed : color;
            _label.Text = $"{data.bundleName}<color={(data.WillNeverUnload ? "red" : data.refCount > 0 ? "cyan" : "white")}> R:{data.refCount}</color>";
            yield return null;
        }

        for (var t = 0f; t < 1; t += FadePerSecond * Clock.Delta)
        {
            _canvasGroup.Alpha = 1 - t;
            yield return null;
        }

        Destroy(SceneObject);
    }
}
