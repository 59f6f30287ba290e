using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.DeepLinking;

[NotBuilt]
public abstract class BaseDeepLink : SettingsAsset
{
    public bool Trigger(object parameter) => false;
}
