@echo off
rem Sets up and runs every test. "test NAME..." runs those whose full names contain one of the names.
setlocal
where dotnet >nul 2>nul || (echo orvex: Please install the .NET 10 SDK, for example with: winget install Microsoft.DotNet.SDK.10& exit /b 1)
where npm >nul 2>nul || (echo orvex: Please install Node.js, for example with: winget install OpenJS.NodeJS& exit /b 1)
set "wanted="
:next
if "%~1"=="" goto run
if defined wanted set "wanted=%wanted%|"
set "wanted=%wanted%FullyQualifiedName~%~1"
shift
goto next
:run
if defined wanted (dotnet test "%~dp0Orvex.slnx" --nologo --filter "%wanted%") else (dotnet test "%~dp0Orvex.slnx" --nologo)
