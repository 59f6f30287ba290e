using System;

namespace Vantro.Engine.Login;

// Moving the player to another source of sign-ins. The account server may refuse; then the record is as before.
public partial class AuthenticationService
{
    AccountInfo? _preMigrationAccountInfoBackup;

    public string CurrentMigrationAuthSource => AuthenticationPlatform.CurrentMigrationAuthSource;
    public string NewMigrationAuthSource => AuthenticationPlatform.NewMigrationAuthSource;
    public bool AuthenticationMigrationRequired => AuthenticationPlatform.AuthenticationMigrationRequired;
    public DataStatus AuthenticationMigrationStatus => AuthenticationPlatform.AuthenticationMigrationStatus;

    public void MigrateAuthentication(Action<GSError?> resultCallback)
    {
        if (resultCallback == null)
        {
            Log(LogLevel.Error, "Service.MigrateAuthentication() Null resultCallback parameter");
            return;
        }
        Log(LogLevel.Info, "Service.MigrateAuthentication() Backing up AccountInfo");
        _preMigrationAccountInfoBackup = new AccountInfo(_accountInfo);
        Log(LogLevel.Verbose, "Service.MigrateAuthentication() Asking Platforms to migrate...");
        AuthenticationPlatform.MigrateAuthentication(error =>
        {
            if (error != null)
                Log(LogLevel.Error, "Service.MigrateAuthentication() Error!");
            else
            {
                FetchAccountInfo(false);
                Log(LogLevel.Info, "Service.MigrateAuthentication() Success! New AccountInfo:");
                LoginAdapter.LoggerAdapter.Log(LogLevel.Info, _accountInfo, false);
            }
            resultCallback(error);
        });
    }

    public void FinalizeMigration(bool success)
    {
        Log(LogLevel.Info, "Service.FinalizeMigration() Success: {0}", success);
        if (!success && _preMigrationAccountInfoBackup != null)
        {
            _accountInfo.Restore(_preMigrationAccountInfoBackup);
            Log(LogLevel.Info, "Service.FinalizeMigration() Restored Account Info:");
            LoginAdapter.LoggerAdapter.Log(LogLevel.Info, _accountInfo, false);
        }
        Log(LogLevel.Verbose, "Service.FinalizeMigration() Asking Platforms to finalize migration...");
        AuthenticationPlatform.FinalizeMigration(success);
        _preMigrationAccountInfoBackup = null;
    }
}
