using System;
using System.IO;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ServerProcessTests
{
    /// <summary>Windows gives programs without a terminal an encoding that lacks most names. Here an old locale does.</summary>
    [Fact]
    public void WhatTheServerSaysOfAFolderIsReadInAnyLetters()
    {
        const string locale = "LC_ALL";
        var folder = Directory.CreateTempSubdirectory("orvex-Łukasz-Groß-李-").FullName;
        var before = Environment.GetEnvironmentVariable(locale);
        Environment.SetEnvironmentVariable(locale, "de_DE.ISO-8859-1");
        try
        {
            using var claim = new FileStream(Path.Combine(folder, "server.lock"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
            Assert.Contains(folder, Assert.Throws<IOException>(() => ServerProcess.Start(folder)).Message, StringComparison.Ordinal);
        }
        finally
        {
            Environment.SetEnvironmentVariable(locale, before);
            Directory.Delete(folder, recursive: true);
        }
    }
}
