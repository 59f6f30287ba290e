@echo off
rem Sets up, builds and starts the game with its local server.
setlocal
call "%~dp0build\setup.cmd" || exit /b 1
if /i "%~1"=="pack" goto pack
if not exist "%~dp0src\Game\bin\Debug" echo orvex: Building for the first time; this takes a few minutes
dotnet msbuild "%~dp0src\Game\Game.csproj" -restore -v:q -nodeReuse:false || exit /b 1
for /d %%d in ("%~dp0src\Game\bin\Debug\net10.0\win-*") do "%%d\Orvex.exe" %*
exit /b

:pack
set system=
for %%s in (windows linux macos) do if /i "%~2"=="%%s" set system=%%s
if not defined system (echo orvex: usage: play pack windows^|linux^|macos& exit /b 1)
echo orvex: Making a game for %system%; this takes a minute or two
dotnet publish "%~dp0src\Game\Game.csproj" -c Release -p:PackFor=%system% -v q -clp:ErrorsOnly -nodeReuse:false || exit /b 1
echo orvex: It lies in artifacts\%system%, and Orvex in it starts it
if /i %system%==macos echo orvex: It is for Macs with Apple's own processors. The first start is refused: then allow it under System Settings, Privacy ^& Security, "Open Anyway"
