/*
 * Holds the keys under which login values lie on the blackboard. Writer and reader meet only
 * through the exact string, and the spellings follow no single pattern, so use the constants
 * instead of typing a key.
 */
namespace Vantro.Orvex.Login;

/// <summary>The names by which the login flow and its steps share what they know.</summary>
public static class BlackboardVariables
{
    public const string MasterSessionComplete = "Master Session Complete";
    public const string CreateAccountRequired = "Create Account Required";
    public const string CreateAccountComplete = "Create Account Complete";
    public const string InstanceAccountComplete = "Instance Account Complete";
    public const string InstanceSessionComplete = "Instance Session Complete";
    public const string MasterSessionResponseChecked = "Master Session Response Checked";
    public const string ReadyForInstanceAccount = "Ready For Instance Account";
    public const string RequiresLinking = "Requires Linking";
    public const string RequiresDecision = "Requires Decision";
    public const string LoadingProgressSetYet = "_loadingProgressSetYet";
    public const string ServerStackConfig = "_serverStackConfig";
    public const string ShowEnvironmentSelect = "_showEnvironmentSelect";
    public const string TOSAcceptanceFinished = "TOSAcceptanceFinished";
    /// <summary>
    /// Read as a bool by LoginError.GoBackToLoginStage: true resumes at Login2_0, false at
    /// LoginDetails.
    /// </summary>
    public const string AutoLogin = "_autoLogin";
}
