using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Tutorial;

namespace Vantro.Client.UI;

/// <summary>One finger at a time, and only where the tutorial allows it.</summary>
public class AntispamInputModule : StandardInputModule
{
    protected override bool Allows(SceneObject? target, bool isClick) => TutorialManager.VerifyAndHandleTutorialItemClicked(target, isClick);
}
