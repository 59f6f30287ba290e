#nullable disable
using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.Core.Systems;

/// <summary>An element in front of the map that labels keep clear of, while it can be seen.</summary>
public class LabelObstacle : Behaviour
{
    const float Seen = 0.05f;

    public static readonly List<LabelObstacle> Shown = new();

    /// <summary>News slide in below it, too: players need to see it all the time.</summary>
    [Stored] public bool StopsNews;

    CanvasGroup _fade;

    public bool IsSeen => _fade == null || _fade.Alpha > Seen;

    /// <summary>Words that only pass by don't.</summary>
    public bool TakesClicks => _fade == null || _fade.BlocksRaycasts;

    protected override void OnCreated() => _fade = GetComponentInParent<CanvasGroup>(includeInactive: true);

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}
