using System;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Universe;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

public static class NavigationUtils
{
    const float _defaultPlanetScaleInUCT = 100;
    const float _minPlanetScaleSystemView = 66;
    const float _maxPlanetScaleSystemView = 133;

    static float NormalizedZoom => NavigationSectionManager.Instance.OrNull()?.NavigationTransitionAnimator.OrNull()?.MainZoomCam.OrNull()?.NormalizedZoom ?? 0;

    public static float PlanetScale(TreeNode node) =>
        Math.Clamp(UniverseAssetNodeHelper.NumberOf(node, "scale") ?? _defaultPlanetScaleInUCT, _minPlanetScaleSystemView, _maxPlanetScaleSystemView) / _defaultPlanetScaleInUCT;

    /// <summary>How large something is from where the camera is. False when that is as large as it was.</summary>
    public static bool CalcZoomScale(float currentScale, float minScale, float maxScale, out float newscale)
    {
        newscale = MathUtils.Lerp(minScale, maxScale, NormalizedZoom);
        return newscale != currentScale;
    }
}
