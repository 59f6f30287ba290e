using Vantro.Client.Core;

namespace Vantro.Orvex.Login;

[NotBuilt]
public class LoginError
{
    public enum LogicErrorTypes
    {
        Localization_InitializeDatabase, Localization_CacheFreshness, Localization_CategoryDownload
    }
}
