using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>What an animator plays: layers, and the parameters that steer them. Shared by all copies of a template.</summary>
public sealed class AnimatorController : SettingsAsset
{
    /// <summary>Parameters that no layer brings with it, and defaults of those that one does.</summary>
    [Stored] private AnimatorParameter[] parameters = [];
    [Stored] private AnimatorLayer[] layers = [];
    private AnimatorPlan? plan;

    public IReadOnlyList<AnimatorLayer> Layers => layers;

    internal AnimatorPlan Plan => plan ??= new AnimatorPlan(parameters, layers);

    public static AnimatorController Of(params AnimatorLayer[] layers) => Of([], layers);

    public static AnimatorController Of(AnimatorParameter[] parameters, params AnimatorLayer[] layers)
    {
        var controller = Create<AnimatorController>();
        controller.parameters = parameters;
        controller.layers = layers;
        return controller;
    }
}
