#nullable disable
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Tutorial;

[NotBuilt]
public class TutorialUIComponent : Behaviour
{
    public TutorialMaskSettings _maskSettings;

    public string TutorialId { get; set; }
}
