using System;
using System.Collections;
using System.Globalization;

namespace Vantro.Client.Tools;

/// <summary>An asset on its way, and for how long already. It goes a second after the asset has come, and stays when that failed.</summary>
public class StreamLoadItem : Behaviour
{
    const float FillPerSecond = 2;
    const float FadePerSecond = 2;
    const float SeenFrom = 0.25f;

    [Stored] Label _label;
    [Stored] Label _timer;
    [Stored] Image _sprite;
    [Stored] CanvasGroup _canvasGroup;
    [Stored] Color _failed = Color.White;

    /// <summary>The colour of the first half.</summary>
    [Stored] Color _begun = Color.White;

    AssetBundleResource? _resource;
    Color _spriteColor;
    double _startTime;

    public void SetData(AssetBundleResource resource)
    {
        (_resource, _spriteColor, _startTime) = (resource, _sprite.Color, Clock.Time);
        (_canvasGroup.Alpha, _sprite.FillAmount) = (0, 0);
        _label.Text = resource.ResourcePath[(resource.ResourcePath.LastIndexOf('/') + 1)..];
        resource.DidFailLoadEvent += OnFail;
        StartRoutine(ShowProgress(resource));
    }

    void OnFail(AssetBundleResource resource, string error)
    {
        resource.DidFailLoadEvent -= OnFail;
        StopAllRoutines();
        _label.Color = _failed;
        _canvasGroup.Alpha = 1;
    }

    IEnumerator ShowProgress(AssetBundleResource resource)
    {
        while (_sprite.FillAmount < 1)
        {
            var passed = (float)(Clock.Time - _startTime);
            // Whoever had it loaded may have let go of it already.
            var progress = resource.IsLoading ? resource.Progress : 1;
            _timer.Text = passed.ToString("0.0", CultureInfo.InvariantCulture);
            _canvasGroup.Alpha = Math.Min(Math.Max(_sprite.FillAmount, passed) / SeenFrom, 1);
            _sprite.FillAmount = Vectors.MoveTowards(_sprite.FillAmount, progress, FillPerSecond * Clock.Delta);
            _sprite.Color = progress <= 0.5f ? _begun : _spriteColor;
            yield return null;
        }

        yield return 1f;
        for (var t = 0f; t < 1; t += FadePerSecond * Clock.Delta)
        {
            _canvasGroup.Alpha = 1 - t;
            yield return null;
        }

        Destroy(SceneObject);
    }
}
