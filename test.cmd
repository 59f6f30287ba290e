@echo off
rem Sets up and runs every test.
setlocal
where dotnet >nul 2>nul || (echo orvex: Please install the .NET 10 SDK, for example with: winget install Microsoft.DotNet.SDK.10& exit /b 1)
where npm >nul 2>nul || (echo orvex: Please install Node.js, for example with: winget install OpenJS.NodeJS& exit /b 1)
dotnet test "%~dp0Orvex.slnx" --nologo
