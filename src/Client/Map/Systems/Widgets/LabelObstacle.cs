using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.Core.Systems;

/// <summary>An element in front of the map that labels keep clear of.</summary>
public class LabelObstacle : Behaviour
{
    public static readonly List<RectTransform> Shown = new();

    protected override void OnEnabled() => Shown.Add(UiTransform);

    protected override void OnDisabled() => Shown.Remove(UiTransform);
}
