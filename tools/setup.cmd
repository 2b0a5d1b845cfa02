@echo off
rem Checks for the .NET SDK, which play.cmd and test.cmd need.
dotnet --list-sdks 2>nul | findstr /b "10\." >nul && exit /b 0
echo The .NET SDK 10.0 is missing. Get it from https://dotnet.microsoft.com/download/dotnet/10.0
rem After a double click the window would close at once, so wait until the message has been read.
setlocal EnableDelayedExpansion
set "started=!cmdcmdline!"
if not "!started: /c =!"=="!started!" pause
exit /b 1
