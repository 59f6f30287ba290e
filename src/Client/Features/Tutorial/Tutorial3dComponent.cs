/*
 * Carries a settable tutorial id and adds nothing else.
 */
#nullable disable
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Tutorial;

[NotBuilt]
public class Tutorial3dComponent : Behaviour
{
    public string TutorialId { get; set; }
}
