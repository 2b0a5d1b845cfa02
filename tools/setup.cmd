@echo off
rem What play.cmd and test.cmd need: the .NET SDK.
dotnet --list-sdks 2>nul | findstr /b "10\." >nul && exit /b 0
echo The .NET SDK 10.0 is missing. Get it from https://dotnet.microsoft.com/download/dotnet/10.0
rem After a double click the window would close before anybody has read it.
setlocal EnableDelayedExpansion
set "started=!cmdcmdline!"
if not "!started: /c =!"=="!started!" pause
exit /b 1
