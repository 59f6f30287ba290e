using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class ModuleData
{
    /// <summary>Tells the screens bound to the module what changed.</summary>
    public void PublishChanges()
    {
    }

    public void TriggerUpgrade()
    {
    }
}
