namespace Vantro.Engine.Login.Orvex;

// Moving the sign-in to a new source on the way. Whether that works or not, the login goes on.
public abstract partial class OrvexLoginController
{
    string NewSource => AuthenticationService.NewMigrationAuthSource;

    protected void MigrateAuthentication()
    {
        if (!RequireMasterSession())
            return;
        Logger.Log(LogLevel.Info, "MigrateAuthentication() Getting All authentication methods now");
        OrvexServiceAdapter.GetAuthenticationMethods(MasterAccountId, MasterSessionId, Callbacks<AuthMethodList?>(OnMigrationGetAuthenticationMethodsSuccess), IsPrimary);
    }

    /// <summary>The account server doesn't know the old sign-in, so an account is made with the new one.</summary>
    protected void MigrateAuthenticationLight()
    {
        Logger.Log(LogLevel.Info, "MigrateAuthenticationLight() Will migrate account now");
        AuthenticationService.MigrateAuthentication(error =>
        {
            if (error == null)
                Logger.Log(LogLevel.Info, "OnMigrateSocialAuthenticationLightCallback() Success, entering next step in process");
            else
                Logger.Log(LogLevel.Error, "OnMigrateSocialAuthenticationLightCallback() Failed to migrate account on the Social migration step Error: {0}", error);
            CompleteMigration(null);
        });
    }

    void OnMigrationGetAuthenticationMethodsSuccess(AuthMethodList? list)
    {
        if (list?.AuthMethods is not { Count: > 0 } methods)
        {
            Logger.Log(LogLevel.Error, "OnMigrationGetAuthenticationMethodsSuccess() Get authentication methods returned empty data");
            GotoNextState(OrvexUtils.CreateError(LoginErrorCode.NoAuthenticationMethods));
        }
        else if (methods.Exists(method => method.Source == NewSource))
        {
            Logger.Log(LogLevel.Info, "OnMigrationGetAuthenticationMethodsSuccess() Found New Auth Source {0}. No need to migrate account. Finalizing process now.", NewSource);
            CompleteMigration(null);
        }
        else
        {
            Logger.Log(LogLevel.Info, "OnMigrationGetAuthenticationMethodsSuccess() Did not find New Auth Source {0}, will migrate account now", NewSource);
            AuthenticationService.MigrateAuthentication(OnMigrateSocialAuthenticationCallback);
        }
    }

    void OnMigrateSocialAuthenticationCallback(GSError? error)
    {
        if (error != null)
        {
            Logger.Log(LogLevel.Error, "OnMigrateSocialAuthenticationCallback() Failed to migrate account on the Social migration step Error: {0}", error);
            GotoNextState(error);
            return;
        }
        Logger.Log(LogLevel.Info, "OnMigrateSocialAuthenticationCallback() Success, entering next step in process");
        if (RequireMasterSession())
            OrvexServiceAdapter.AssociateAccountToMasterAccount(MasterAccountId, MasterSessionId, new CallbackContainer<int>(_ =>
            {
                Logger.Log(LogLevel.Info, "OnMigrateAuthenticationSuccessCallback() Complete (new auth source {0} in use Platform Account on migrated Authentication)", NewSource);
                CompleteMigration(null);
            }, refusal =>
            {
                Logger.Log(LogLevel.Error, "OnMigrateAuthenticationErrorCallback() Error occured associating new auth source {0} with Platform Account", NewSource);
                CompleteMigration(refusal);
            }));
    }

    void CompleteMigration(GSError? error)
    {
        AuthenticationService.FinalizeMigration(error == null);
        IAccountInfo? stored = null;
        if (error == null && AccountSerializer.TryLoad(ref stored))
        {
            AuthenticationService.SetAdhocCredentials(stored.AdHocUsername, stored.AdHocPassword);
            SaveDeviceToken();
        }
        else if (error == null)
            Logger.Log(LogLevel.Error, "CompleteMigration() Failed to Load AccountInfo from Disk!");
        GotoNextState(null);
    }
}
