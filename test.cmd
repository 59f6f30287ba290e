@echo off
rem Sets up and runs every test. "test NAME..." runs those whose full names contain one of the names.
setlocal
call "%~dp0build\setup.cmd" || exit /b 1
set "wanted="
:next
if "%~1"=="" goto run
if defined wanted set "wanted=%wanted%|"
set "wanted=%wanted%FullyQualifiedName~%~1"
shift
goto next
:run
if defined wanted (dotnet test "%~dp0Orvex.slnx" --nologo --filter "%wanted%") else (dotnet test "%~dp0Orvex.slnx" --nologo)
