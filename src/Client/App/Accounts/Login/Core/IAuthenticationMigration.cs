using System;

namespace Vantro.Engine.Login.Core;

/// <summary>Moves the player from one source of sign-ins to another.</summary>
public interface IAuthenticationMigration
{
    string CurrentMigrationAuthSource { get; }
    string NewMigrationAuthSource { get; }
    bool AuthenticationMigrationRequired { get; }
    DataStatus AuthenticationMigrationStatus { get; }

    void MigrateAuthentication(Action<GSError?> resultCallback);

    /// <summary>The account server has taken the new sign-in, or not.</summary>
    void FinalizeMigration(bool success);
}
