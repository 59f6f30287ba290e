@echo off
rem What play.cmd and test.cmd share: looks for what they need, and says in one line what to install.
setlocal
set "missing= Microsoft.DotNet.SDK.10"
set "old="
for /f %%v in ('dotnet --list-sdks 2^>nul') do call set "old=%%old%% %%v"
for /f "delims=." %%v in ('dotnet --list-sdks 2^>nul') do if %%v==10 set "missing="
if not defined missing set "old="
if defined old set "old=. Of the .NET SDK there is only%old%"
for %%p in (npm.cmd) do if "%%~$PATH:p"=="" set "missing=%missing% OpenJS.NodeJS"
if defined missing (echo orvex: Please install what is missing: winget install%missing%%old%& exit /b 1)
for /f %%v in ('node --version') do set "node=%%v"
for /f "delims=v." %%v in ("%node%") do set "major=%%v"
if %major% lss 16 (echo orvex: Please install a newer Node.js: the build needs version 16, and this is %node%& exit /b 1)
exit /b 0
