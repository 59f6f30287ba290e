@echo off
rem What play.cmd and test.cmd share: looks for what they need, and says in one line what to install.
setlocal
set "missing="
set "old="
for /f %%v in ('dotnet --list-sdks 2^>nul') do call set "old=%%old%% %%v"
echo %old% | find " 10." >nul || set "missing= Microsoft.DotNet.SDK.10"
if not defined missing set "old="
if defined old set "old= (of the .NET SDK there is only%old%)"
where npm >nul 2>nul || set "missing=%missing% OpenJS.NodeJS"
if defined missing echo orvex: Please install what is missing%old%: winget install%missing%& exit /b 1
for /f %%v in ('node --version') do set "old=%%v"
for /f "delims=v." %%v in ("%old%") do if %%v lss 16 echo orvex: Please install a newer Node.js: the build needs version 16, and this is %old%& exit /b 1
exit /b 0
